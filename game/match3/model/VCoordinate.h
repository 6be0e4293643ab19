// Places on the board, steps between them and rectangles of them.
#pragma once
#include "engine/core/Dict.h"
#include "engine/core/Vector.h"
#include "engine/data/JsonFwd.h"
#include "game/match3/model/VDirection.h"

namespace VMatch3 {
constexpr int CELL_SIZE = 128;  // board pixels

struct VCoordinate {
    int x = 0, y = 0;  // column from the left, row from the bottom
    static const VCoordinate zero, invalid;

    constexpr bool operator==(const VCoordinate&) const = default;
    constexpr VCoordinate operator+(VCoordinate o) const { return {x + o.x, y + o.y}; }
    constexpr VCoordinate operator-(VCoordinate o) const { return {x - o.x, y - o.y}; }
    constexpr VCoordinate operator*(int n) const { return {x * n, y * n}; }
    // One step. A direction has a bit for each side: 1 left, 2 right, 16 up and 32 down.
    constexpr VCoordinate operator+(VDirection d) const {
        int bits = static_cast<int>(d);
        return {x - (bits & 1) + (bits >> 1 & 1), y + (bits >> 4 & 1) - (bits >> 5 & 1)};
    }
    constexpr bool IsInBox(int w, int h) const {
        return static_cast<unsigned>(x) < static_cast<unsigned>(w) &&
               static_cast<unsigned>(y) < static_cast<unsigned>(h);
    }
    bool IsConnect(VCoordinate o) const { return std::abs(x - o.x) + std::abs(y - o.y) == 1; }
    Vector2 ToMapPosition() const;  // of the cell's centre
    std::string ToString() const;
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& from);
    size_t Hash() const {
        return engine::mix(static_cast<uint64_t>(static_cast<int64_t>(x) << 10 | static_cast<uint32_t>(y)));
    }

    static VDirection MakeDirection(VCoordinate from, VCoordinate to);  // diagonals too; NONE for the same place
    static float Dot(VCoordinate a, VCoordinate b) { return static_cast<float>(a.x * b.x + a.y * b.y); }
};
inline constexpr VCoordinate VCoordinate::zero{0, 0}, VCoordinate::invalid{-1, -1};

// The places of a rectangle, column by column or row by row. The order is behaviour: it decides ties and draws.
template <bool ByColumn> class Places {
public:
    constexpr Places(VCoordinate from, VCoordinate to) : from_(from), to_(to) {}
    struct Iterator {
        using value_type = VCoordinate;
        using difference_type = ptrdiff_t;
        VCoordinate at, from, to;
        constexpr VCoordinate operator*() const { return at; }
        constexpr Iterator& operator++() {
            if constexpr (ByColumn) {
                if (++at.y == to.y) at = {at.x + 1, from.y};
            } else {
                if (++at.x == to.x) at = {from.x, at.y + 1};
            }
            return *this;
        }
        constexpr Iterator operator++(int) {
            Iterator before = *this;
            ++*this;
            return before;
        }
        constexpr bool operator==(const Iterator& o) const { return at == o.at; }
    };
    constexpr Iterator end() const {
        return {ByColumn ? VCoordinate{to_.x, from_.y} : VCoordinate{from_.x, to_.y}, from_, to_};
    }
    constexpr Iterator begin() const { return {from_.x < to_.x && from_.y < to_.y ? from_ : end().at, from_, to_}; }

private:
    VCoordinate from_, to_;
};

// A rectangle of cells; the corner at the right top lies just outside.
struct VMapArea {
    VCoordinate leftBottom, rightTop;
    static const VMapArea zero;

    constexpr VMapArea() = default;
    constexpr VMapArea(int x, int y, int w, int h) : leftBottom{x, y}, rightTop{x + w, y + h} {}
    constexpr bool operator==(const VMapArea&) const = default;
    constexpr int width() const { return rightTop.x - leftBottom.x; }
    constexpr int height() const { return rightTop.y - leftBottom.y; }
    constexpr bool Contains(VCoordinate co) const { return (co - leftBottom).IsInBox(width(), height()); }
    static VMapArea Combine(const VMapArea& a, const VMapArea& b);  // the smallest that holds both

    constexpr Places<true> Columns() const { return {leftBottom, rightTop}; }  // from the left, each from the bottom up
    constexpr Places<false> Rows() const { return {leftBottom, rightTop}; }    // from the bottom, each from the left
};
inline constexpr VMapArea VMapArea::zero{};

// A bounding box: its corner at the left bottom, and its size.
struct VRectInt {
    int x = 0, y = 0, width = 0, height = 0;
    int xMin() const { return x; }
    int yMin() const { return y; }
    int xMax() const { return x + width; }
    int yMax() const { return y + height; }
    bool operator==(const VRectInt&) const = default;
};
}  // namespace VMatch3
