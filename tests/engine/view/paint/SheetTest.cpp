#include "engine/view/paint/Sheet.h"

struct Sheets : Game {};

TEST_F(Sheets, ADrawingIsScaledAsItsSheetWouldBe) {
    constexpr int width = 50, height = 37;
    Texture::Pixels pixels;
    for (unsigned i = 0; i < width * height; ++i) pixels.push_back(0xFF000000 | i * 0x10307);
    const Texture drawing(width, height, pixels);
    for (const auto& [w, h] : {std::pair(20, 11), {80, 60}, {50, 16}, {1, 1}}) {
        const paint::Sheet scaled = paint::Sheet::Resized(drawing, w, h), whole = paint::Sheet(drawing).Resized(w, h);
        EXPECT_TRUE(std::equal(scaled.pixels.begin(), scaled.pixels.end(), whole.pixels.begin(), whole.pixels.end()))
            << w << " x " << h;
    }
}
