#pragma once
#include <algorithm>
#include <cmath>
#include <compare>
#include <cstdint>

#include "engine/core/Vector.h"

namespace engine {
// How many whole pixels a picture is painted on.
struct PixelSize {
    int w, h;
    explicit PixelSize(Vector2 pixels) : w(side(pixels.x)), h(side(pixels.y)) {}
    auto operator<=>(const PixelSize&) const = default;
    int64_t Pixels() const { return int64_t{w} * h; }
    Vector2 Vector() const { return {static_cast<float>(w), static_cast<float>(h)}; }

private:
    static int side(float pixels) {
        constexpr float largest = 4096;  // beyond it pictures are stretched
        return pixels > 1 ? static_cast<int>(std::lround(std::min(pixels, largest))) : 1;
    }
};
}  // namespace engine
