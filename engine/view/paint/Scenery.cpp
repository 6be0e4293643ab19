#include "engine/view/paint/Scenery.h"

#include "engine/view/paint/Font.h"
#include "engine/view/paint/RoomParts.h"
#include "engine/view/paint/Strips.h"

namespace paint {
namespace {
constexpr int width = 1920, height = 1080;
constexpr Vector2 placeOfSun{1500, 150};

struct Light {
    Color sky, horizon, sun;
    Color air;   // laid over the finished picture
    Color deep;  // water
};
Light lightOf(Daytime time) {
    switch (time) {
        case Daytime::Evening: return {Hex(0xF2809A), Hex(0xFFDDA6), Hex(0xFFF2B8), Hex(0xFF8A4C, 0.2f), Hex(0xB0569C)};
        case Daytime::Dawn: return {Hex(0x9C8CF0), Hex(0xFFDCEC), Hex(0xFFF0DC), Hex(0x9A8CFF, 0.2f), Hex(0x6C78D8)};
        case Daytime::Night: return {Hex(0x232A72), Hex(0x8E63C4), Hex(0xFFF6D0), Hex(0x2A2070, 0.5f), Hex(0x2E3A8C)};
        case Daytime::Storm: return {Hex(0x4A1038), Hex(0xFF7448), Hex(0xFFD08A), Hex(0x5C1440, 0.52f), Hex(0x6A2048)};
        default: return {Hex(0x58B6F7), Hex(0xD8F3FF), Hex(0xFFF5C8), Hex(0xFFFFFF, 0), Hex(0x1F86CC)};
    }
}

// A picture that stands on (x, foot).
struct Plant {
    const char* name;
    int x, foot, size;
};

struct Landscape {
    Sheet& sheet;
    PicturesOnStrips& pictures;
    Light light;

    void Sky() {
        sheet.Each(sheet.Area(), [&](int x, int y, float px, float py) {
            Vector2 to = Vector2{px, py} - placeOfSun;
            float away = to.Length(), beam = 0.5f + 0.5f * std::sin(std::atan2(to.y, to.x) * 14);
            Color c = Mix(light.sky, light.horizon, Ease(0, 1, py / 700));
            c = Mix(c, light.sun, 0.75f * (1 - Ease(60, 560, away)));
            sheet.Put(x, y, Mix(c, White, 0.1f * Ease(0.4f, 0.6f, beam) * (1 - Ease(200, 1500, away))));
        });
    }
    void Hill(float top, float waves, float often, float from, const Color& crest, const Color& foot) {
        for (int x = sheet.left; x < sheet.left + sheet.w; ++x) {
            float at = static_cast<float>(x) * often,
                  edge = top + waves * (std::sin(at + from) + 0.35f * std::sin(at * 2.7f + from * 2));
            for (int y = std::max(sheet.top, static_cast<int>(edge) - 1); y < sheet.bottom; ++y) {
                float deep = static_cast<float>(y) - edge;
                sheet.Put(x, y, Mix(crest, foot, Clamp01(deep / 320)), Clamp01(deep + 0.5f));
            }
        }
    }
    void Mountains(float shore) {
        const int end = std::min(sheet.bottom, static_cast<int>(shore));
        for (int x = sheet.left; x < sheet.left + sheet.w; ++x) {
            const float u = static_cast<float>(x) / width;
            auto slopes = [&](float often, float from) {  // 0 in the valleys, about 1 on the summits
                const float at = repeated(u * often + from, 1);
                return (1 - std::fabs(2 * at - 1)) * (0.65f + 0.35f * scatter(std::floor(u * often + from), 5)) +
                       0.06f * grain(u * 46, 2) + 0.02f * grain(u * 160, 3);
            };
            const float far = shore - 60 - 330 * slopes(2.4f, 0.1f), snow = shore - 268 + 60 * grain(u * 44, 1),
                        near = shore - 30 - 130 * slopes(3.7f, 0.35f);
            for (int y = std::max(sheet.top, static_cast<int>(far) - 1); y < end; ++y) {
                const float at = static_cast<float>(y);
                Color c = Mix(Hex(0x93A9DA), Hex(0xB9D3EC), Clamp01((at - far) / 300));
                c = Mix(c, White, 0.92f * (1 - Ease(snow - 5, snow + 5, at)));
                c = Mix(c, Mix(Hex(0x7FC795), Hex(0x5DAE7C), Clamp01((at - near) / 140)), Clamp01(at - near + 0.5f));
                sheet.Put(x, y, c, Clamp01(at - far + 0.5f));
            }
        }
    }
    void Water(float shore) {  // as bright as the sky above it, with the way of the sun on it
        sheet.Each({farLeft, shore, farRight - farLeft, height}, [&](int x, int y, float px, float py) {
            const float deep = std::min(1.3f, (py - shore) / 340), often = 0.16f / (0.35f + deep);
            const float wave = std::sin(py * often * 4 + 2.4f * std::sin(px * 0.006f + py * 0.05f)),
                        lit = Ease(0.55f, 0.95f, wave) * grain(px / (50 + 90 * deep), py / (4 + 8 * deep));
            Color c = Mix(Mix(light.horizon, light.deep, 0.3f), Mix(light.sky, light.deep, 0.6f), Ease(0, 1, deep));
            const float way = std::fabs(px - placeOfSun.x) / (70 + 150 * deep);
            c = Mix(c, light.sun, 0.75f * (1 - Ease(0.3f, 1, way)) * (0.3f + 0.7f * Ease(0, 0.7f, wave)));
            sheet.Put(x, y, Mix(c, White, 0.45f * lit));
        });
    }
    void Bank(float top, float bay) {  // grass around a bay, with a rim of sand
        for (int x = sheet.left; x < sheet.left + sheet.w; ++x) {
            const float at = static_cast<float>(x), inBay = Ease(520, 900, at) - Ease(1300, 1700, at),
                        edge = top + bay * inBay + 7 * std::sin(at * 0.011f);
            for (int y = std::max(sheet.top, static_cast<int>(edge) - 1); y < sheet.bottom; ++y) {
                const float deep = static_cast<float>(y) - edge;
                Color c = Mix(Hex(0x9BDD68), Hex(0x5DB84A), Clamp01(deep / 200));
                sheet.Put(x, y, Mix(Hex(0xFFEBC0), c, Ease(9, 14, deep)), Clamp01(deep + 0.5f));
            }
        }
    }
    void Pier(float x, float foot) {  // runs from the bank into the lake
        constexpr int planks = 16;
        for (int i = planks; i >= 0; --i) {
            const float back = static_cast<float>(i) / planks, near = 1 - 0.6f * back;
            const float y = foot - 225 * back * (1.36f - 0.36f * back), middle = x + 60 * back, half = 100 * near;
            if (i % 5 == 4)
                for (float side : {-1.f, 1.f})
                    sheet.RoundBox({middle + side * half - 9 * near, y - 46 * near, 18 * near, 100 * near}, 6 * near,
                                   Hex(0xC98E5C), Hex(0x7A4A30));
            sheet.RoundBox({middle - half, y, 2 * half, 26 * near}, 4 * near, Hex(0xF3C590), Hex(0xAD6F3C));
        }
    }
    void Put(const char* picture, int x, int foot, int size, float alpha = 1) {
        pictures.Draw(sheet, picture, x, foot, size, alpha);
    }
    void Finish() {  // the air of the daytime, and darkness towards the corners
        sheet.Each(sheet.Area(), [&](int x, int y, float px, float py) {
            float away = std::hypot((px - width / 2) / 1250, (py - height / 2) / 800);
            if (light.air.a > 0) sheet.Put(x, y, light.air.WithAlpha(1), light.air.a);
            sheet.Put(x, y, Hex(0x2C3A90), 0.36f * Ease(0.6f, 1.35f, away));
            sheet.Put(x, y, Hex(0x2A1A50), 0.26f * Ease(height - 240, height, py));  // texts stand there
        });
    }
};

void paintGarden(Landscape g) {
    g.Sky();
    g.Hill(560, 46, 0.0042f, 0.3f, Hex(0xA9E2A0), Hex(0x7CCB86));
    g.Put("castle", 1640, 590, 250, 0.92f);
    g.Put("wheel", 330, 600, 240, 0.9f);
    // The x, foot and size of each tree.
    constexpr int row[][3] = {{70, 648, 152},   {300, 642, 138},  {515, 655, 166},  {755, 640, 132},
                              {975, 652, 158},  {1200, 646, 170}, {1420, 650, 160}, {1650, 655, 172},
                              {1870, 645, 150}, {-150, 650, 160}, {2090, 652, 162}};
    for (size_t i = 0; i < std::size(row); ++i) g.Put(i % 2 ? "fir" : "tree", row[i][0], row[i][1], row[i][2], 0.95f);
    g.Hill(650, 40, 0.0035f, 2.2f, Hex(0x93DB62), Hex(0x5DB84A));
    g.Put("cottage", 150, 800, 290);
    g.Put("tree", 1830, 800, 330);
    g.Put("tree", 1560, 770, 220);
    g.Put("fir", 420, 770, 200);
    g.Put("tree", -150, 790, 300);
    g.Put("fir", 2070, 800, 270);
    g.Hill(820, 34, 0.003f, 4.6f, Hex(0x86D552), Hex(0x3E9A3F));
    constexpr Plant flowers[] = {{"blossom", 45, 935, 88},
                                 {"tulip", 128, 1002, 76},
                                 {"hibiscus", 190, 938, 98},
                                 {"blossom", 276, 1008, 70},
                                 {"tulip", 346, 1030, 82},
                                 {"hibiscus", 424, 946, 86},
                                 {"tulip", 1548, 990, 92},
                                 {"blossom", 1634, 976, 78},
                                 {"sunflower", 1700, 1040, 84},
                                 {"hibiscus", 1760, 960, 92},
                                 {"blossom", 1850, 930, 84},
                                 {"tulip", 1895, 1020, 88},
                                 // on longer and higher screens
                                 {"sunflower", -60, 1010, 90},
                                 {"tulip", -150, 950, 84},
                                 {"blossom", -236, 1020, 82},
                                 {"hibiscus", 1990, 960, 90},
                                 {"sunflower", 2080, 1030, 88},
                                 {"blossom", 2170, 960, 80},
                                 {"blossom", 90, 1130, 92},
                                 {"hibiscus", 230, 1170, 96},
                                 {"tulip", 390, 1140, 90},
                                 {"tulip", 1570, 1150, 94},
                                 {"hibiscus", 1720, 1180, 98},
                                 {"blossom", 1850, 1140, 90}};
    for (auto& f : flowers) g.Put(f.name, f.x, f.foot, f.size);
    g.Finish();
}

void paintLakeside(Landscape l) {
    constexpr float shore = 560;
    l.Sky();
    l.Mountains(shore);
    // The x, foot and size of each fir.
    constexpr int wood[][3] = {{60, 572, 96},    {150, 566, 78},   {520, 570, 88},  {600, 574, 104}, {690, 566, 80},
                               {900, 570, 92},   {985, 566, 74},   {1190, 572, 98}, {1270, 566, 82}, {1360, 570, 90},
                               {1660, 566, 84},  {1745, 573, 104}, {1835, 568, 88}, {1900, 572, 98}, {-40, 570, 90},
                               {-170, 568, 104}, {2010, 570, 86},  {2130, 572, 100}};
    for (auto& tree : wood) l.Put("fir", tree[0], tree[1], tree[2], 0.94f);
    l.Water(shore);
    l.Put("sailboat", 1180, 690, 150, 0.97f);
    l.Put("sailboat", 800, 612, 64, 0.9f);
    l.Bank(742, 132);
    l.Put("swan", 1300, 800, 84);
    l.Put("swan", 1405, 778, 62);
    l.Put("villa", 250, 800, 380);
    l.Put("fir", 60, 790, 250);
    l.Put("fir", 480, 800, 190);
    l.Put("fir", 1850, 800, 300);
    l.Put("tree", -140, 800, 290);
    l.Put("fir", 2080, 806, 240);
    l.Put("tree", 1720, 812, 220);
    l.Pier(840, 905);
    l.Hill(880, 26, 0.003f, 4.6f, Hex(0x86D552), Hex(0x3E9A3F));
    constexpr Plant flowers[] = {{"tulip", 50, 985, 84},
                                 {"blossom", 140, 1020, 76},
                                 {"sunflower", 226, 990, 92},
                                 {"blossom", 318, 1034, 72},
                                 {"tulip", 404, 1000, 80},
                                 {"blossom", 1540, 1010, 78},
                                 {"tulip", 1626, 1040, 86},
                                 {"sunflower", 1712, 1000, 96},
                                 {"blossom", 1800, 1030, 80},
                                 {"tulip", 1880, 990, 88},
                                 // on longer and higher screens
                                 {"blossom", -60, 1020, 80},
                                 {"tulip", -160, 990, 86},
                                 {"blossom", 1980, 1020, 82},
                                 {"sunflower", 2090, 990, 92},
                                 {"tulip", 110, 1140, 90},
                                 {"sunflower", 280, 1170, 98},
                                 {"blossom", 1620, 1150, 88},
                                 {"tulip", 1800, 1170, 94}};
    for (auto& f : flowers) l.Put(f.name, f.x, f.foot, f.size);
    l.Finish();
}

Skin landscape(int w, int h, Daytime time, void (*paint)(Landscape)) {
    PicturesOnStrips pictures;
    auto paintOn = [&](Sheet& strip) { paint({strip, pictures, lightOf(time)}); };
    const Vector2 more = Screen::Beyond();
    const Extent before{static_cast<int>(more.x), static_cast<int>(more.y)};
    return {.texture = InStrips({width + 2 * before.w, height + 2 * before.h}, {w, h}, paintOn, before)};
}
}  // namespace

Skin Garden(int w, int h, Daytime time) { return landscape(w, h, time, paintGarden); }
Skin Lakeside(int w, int h, Daytime time) { return landscape(w, h, time, paintLakeside); }

Sheet Logo(int w, int h) {
    constexpr char32_t name[] = U"水果小屋";
    constexpr unsigned colors[][2] = {
        {0xFFF08A, 0xFF9B1F}, {0xFFA3B8, 0xEB3465}, {0xB6F06A, 0x3FA83A}, {0x9FE4FF, 0x2F86E6}};
    constexpr int letters = 4, size = 250;
    constexpr float middle = (letters - 1) / 2.f;
    Sheet all(letters * size + 160, size * 7 / 4);

    // Three coats, each under the next for all letters: a dark rim, a white one, the letters themselves.
    struct Coat {
        int outline, shadow;
        unsigned color;
    };
    for (const Coat& coat : {Coat{size / 7, size / 16, 0x6B1F52}, Coat{size / 13, 0, 0xFFFFFF}, Coat{0, 0, 0}})
        for (int i = 0; i < letters; ++i) {
            TextStyle style;
            style.size = size;
            style.font = "Bold";
            style.thick = 2;
            style.top = Hex(colors[i][0]);
            style.bottom = Hex(colors[i][1]);
            style.outline = coat.outline;
            style.edge = Hex(coat.color);
            style.shadow = coat.shadow;
            Glyph glyph = Font::Paint(name[i], style, size);
            auto& texture = coat.outline ? glyph.under : glyph.over;
            if (!texture) continue;
            float side = (static_cast<float>(i) - middle) / middle;
            Sheet letter(*texture), square(texture->width + 60, texture->width + 60);
            square.Draw(letter, 30, (square.h - letter.h) / 2);
            square = square.Turned(side * 9);
            float x = static_cast<float>(all.w) / 2 + side * middle * size * 1.04f,
                  y = static_cast<float>(all.h) / 2 + side * side * size * 0.16f - size * 0.06f;
            all.Draw(square, static_cast<int>(x) - square.w / 2, static_cast<int>(y) - square.h / 2);
        }
    return std::move(all).Resized(w, h);
}
}  // namespace paint
