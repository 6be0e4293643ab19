#include "engine/view/paint/Sheet.h"

#include "engine/view/paint/Strips.h"

struct Sheets : Game {};

TEST_F(Sheets, ADrawingIsScaledAsItsSheetWouldBe) {
    constexpr int width = 50, height = 37;
    Texture::Pixels pixels;
    for (unsigned i = 0; i < width * height; ++i) pixels.push_back(0xFF000000 | i * 0x10307);
    const Texture drawing(width, height, pixels);
    for (const auto& [w, h] : {std::pair(20, 11), {80, 60}, {50, 16}, {1, 1}}) {
        const Shared<Texture> scaled = paint::Sheet::Resized(drawing, w, h),
                              whole = paint::Sheet(drawing).Resized(w, h).ToTexture();
        EXPECT_TRUE(scaled->Read() == whole->Read()) << w << " x " << h;
    }
}

TEST_F(Sheets, AScreenInStripsLooksAsIfPaintedAtOnce) {
    constexpr paint::Extent all{300, 400};
    auto paintOn = [](paint::Sheet& sheet, paint::PicturesOnStrips& pictures) {
        sheet.RoundBox(sheet.Area(), 60, paint::Hex(0x62BEFA), paint::Hex(0x5DB84A));
        pictures.Draw(sheet, "apple", 150, 300, 200);
        pictures.Draw(sheet, "apple", 60, 140, 50, 0.5f);
        sheet.Shadow({40, 100, 200, 180}, 10, 8, paint::Hex(0x3A1A3C, 0.4f));
    };
    paint::Sheet whole(all.w, all.h);
    paint::PicturesOnStrips pictures;
    paintOn(whole, pictures);
    for (const auto& [w, h] : {std::pair(300, 400), {120, 170}, {330, 440}}) {
        const Shared<Texture> inStrips =
            paint::InStrips(all, {w, h}, [&](paint::Sheet& strip) { paintOn(strip, pictures); });
        EXPECT_TRUE(inStrips->Read() == whole.Resized(w, h).ToTexture()->Read()) << w << " x " << h;
    }
}
