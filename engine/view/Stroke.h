// One thing that a pen has drawn, in pixels from the upper left corner. All in it is whole numbers that depend on
// nothing but a pixel's place: any part of it, painted alone, comes out exactly as within the whole.
#pragma once
#include <algorithm>
#include <cstdint>

class Texture;

struct PixelBox {
    int left = 0, top = 0, right = 0, bottom = 0;  // the last two are outside
    bool operator==(const PixelBox&) const = default;
    int Width() const { return right - left; }
    int Height() const { return bottom - top; }
    bool IsEmpty() const { return left >= right || top >= bottom; }
    bool Contains(const PixelBox& o) const { return Common(o) == o; }
    PixelBox Common(const PixelBox& o) const {
        return {std::max(left, o.left), std::max(top, o.top), std::min(right, o.right), std::min(bottom, o.bottom)};
    }
};

// A number that changes evenly from pixel to pixel.
struct Slope {
    static constexpr int64_t One = 1 << 16;
    int64_t first = 0, perX = 0, perY = 0;
    int64_t At(int x, int y) const { return first + perX * x + perY * y; }
};

struct Stroke {
    PixelBox area;                     // all that it may touch
    Slope edges[4];                    // it covers the part of the area where none is negative
    const Texture* texture = nullptr;  // none: white
    int64_t textureId = 0;
    PixelBox part;               // of the texture; beyond it, its border goes on
    Slope u, v;                  // the place in the texture; whole numbers are the middles of its pixels
    Slope color[4];              // blue, green, red and alpha, up to 255 and multiplied: they tint the texture
    int64_t grey = 0, glow = 0;  // parts of 256: towards grey, then towards white
    PixelBox hides;              // where nothing shows through

    // What lies `within` goes over these pixels, which are so many to the row.
    void Paint(uint32_t* pixels, int width, const PixelBox& within) const;
};
