// How the queries look through rows: always in the order of the file.
//
//   auto room = First(VTableManager::GetRoom().entries, [&](auto room) { return room->NextRoom == id; });
#pragma once
#include <span>

#include "game/tables/VTableManager.h"

template <class Table> using Rows = List<Row<typename Table::Entry>>;
template <class All> using RowOf = std::decay_t<decltype(*std::declval<const All&>().begin())>;

struct EveryRow {
    bool operator()(const auto&) const { return true; }
};
template <class All, class F = EveryRow> RowOf<All> First(const All& rows, F fits = {}) {  // null when none fits
    for (auto row : rows)
        if (fits(row)) return row;
    return nullptr;
}
template <class All, class F = EveryRow> List<RowOf<All>> Where(const All& rows, F fits = {}) {
    List<RowOf<All>> fitting;
    for (auto row : rows)
        if (fits(row)) fitting.push_back(row);
    return fitting;
}

// By one of their columns. Rows with equal values stay in the order of the file.
template <class Entry, class T> List<Row<Entry>> SortedBy(T Entry::* column, List<Row<Entry>> rows) {
    std::ranges::stable_sort(rows, {}, [&](auto& row) { return (*row).*column; });
    return rows;
}
template <class Entry, class T> Row<Entry> Greatest(T Entry::* column, const List<Row<Entry>>& rows) {
    auto best = std::ranges::max_element(rows, {}, [&](auto& row) { return (*row).*column; });
    return best == rows.end() ? nullptr : *best;
}

// Columns of a kind, as COLUMN_GROUP makes them.
template <class Group> bool Holds(const Group& group, int value) {
    return std::ranges::find(group, value) != group.end();
}
template <size_t N> int IndexOf(const std::array<int, N>& group, int value) {
    auto at = std::ranges::find(group, value);
    return at == group.end() ? -1 : static_cast<int>(at - group.begin());
}
template <size_t N> std::span<const int> UpToGap(const std::array<int, N>& group) {  // a value below 1 ends them
    return {group.begin(), std::ranges::find_if(group, [](int value) { return value < 1; })};
}
