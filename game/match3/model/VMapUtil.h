#pragma once
#include <vector>

#include "game/match3/model/VCoordinate.h"

namespace VMatch3 {
// A value for every place of a board, and one for all places outside.
template <class T> class VMapUtil {
public:
    VMapUtil() = default;
    VMapUtil(int width, int height, T initValue)
        : width(width), height(height), cells_(static_cast<size_t>(width * height), initValue), init_(initValue) {}
    bool IsInMap(int x, int y) const { return VCoordinate{x, y}.IsInBox(width, height); }
    T Get(int x, int y) const { return IsInMap(x, y) ? cells_[at(x, y)] : init_; }
    T Get(VCoordinate co) const { return Get(co.x, co.y); }
    Ptr<T> Find(VCoordinate co) { return IsInMap(co.x, co.y) ? &cells_[at(co.x, co.y)] : nullptr; }
    Ptr<const T> Find(VCoordinate co) const { return const_cast<VMapUtil*>(this)->Find(co).get(); }
    void Set(int x, int y, T value) {
        if (IsInMap(x, y)) cells_[at(x, y)] = value;
    }
    void Set(VCoordinate co, T value) { Set(co.x, co.y, value); }
    void Clear(T value) { cells_.assign(cells_.size(), value); }
    void Resize(int w, int h) {  // keeps what lies inside both sizes
        VMapUtil resized(w, h, init_);
        for (VCoordinate co : VMapArea(0, 0, w, h).Columns()) resized.Set(co, Get(co));
        *this = std::move(resized);
    }
    int width = 0, height = 0;

private:
    size_t at(int x, int y) const { return static_cast<size_t>(x * height + y); }
    std::vector<T> cells_;
    T init_{};
};
}  // namespace VMatch3
