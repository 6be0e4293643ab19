#pragma once
#include <bit>

#include "game/match3/model/BoardEnums.h"
#include "game/match3/model/VCoordinate.h"

namespace VMatch3 {
// Equal numbers for pieces that match each other; 0 where there is none, where it is frozen, and around the board.
class MatchKeys {
public:
    MatchKeys() = default;
    MatchKeys(int width, int height)
        : stride(width + 2 * Margin), keys_(static_cast<size_t>(stride * (height + 2 * Margin))) {}
    int stride = 0;  // from a cell to the one above it
    int& At(VCoordinate co) { return keys_[static_cast<size_t>((co.y + Margin) * stride + co.x + Margin)]; }
    const int& At(VCoordinate co) const { return const_cast<MatchKeys*>(this)->At(co); }

private:
    static constexpr int Margin = 2;  // the reach of a shape
    std::vector<int> keys_;
};

// The places of the ones in a number, the lowest first: for (int x : Bits{set}).
struct Bits {
    uint64_t set;
    struct Iterator {
        uint64_t left;
        int operator*() const { return std::countr_zero(left); }
        Iterator& operator++() {
            left &= left - 1;
            return *this;
        }
        bool operator==(const Iterator&) const = default;
    };
    Iterator begin() const { return {set}; }
    Iterator end() const { return {0}; }
};

// What the rules ask of all cells in every tick, at a glance. Each cell keeps its own part up to date.
struct BoardSummary {
    static constexpr int MaxSide = 64;  // a bit for each cell of a row, and one for each row

    BoardSummary() = default;
    BoardSummary(int width, int height) : matchKeys(width, height), vacant_(static_cast<size_t>(height)) {}

    bool dropStatesStale = true;
    MatchKeys matchKeys;
    // How many places hold an element of a group.
    int Count(VElementGroup group) const { return groups_[static_cast<size_t>(group)]; }
    void Add(VElementGroup group, int places) { groups_[static_cast<size_t>(group)] += places; }

    // Cells that could take a falling element, and the next row with some: beyond the board when there is none.
    Bits VacantIn(int row) const { return {vacant_[static_cast<size_t>(row)]}; }
    int NextVacantRow(int from) const { return from < MaxSide ? from + std::countr_zero(vacantRows_ >> from) : from; }
    void SetVacant(VCoordinate co, bool is) {
        set(vacant_[static_cast<size_t>(co.y)], co.x, is);
        set(vacantRows_, co.y, vacant_[static_cast<size_t>(co.y)]);
    }

private:
    static void set(uint64_t& bits, int place, bool is) {
        const uint64_t bit = uint64_t{1} << place;
        bits = is ? bits | bit : bits & ~bit;
    }
    std::vector<uint64_t> vacant_;
    uint64_t vacantRows_ = 0;
    std::array<int, static_cast<size_t>(VElementGroup::COUNT)> groups_{};
};
}  // namespace VMatch3
