#include "engine/view/paint/Yard.h"

#include "engine/view/paint/RoomParts.h"

namespace paint {
namespace {
constexpr float fenceTop = 528;
constexpr Color earth = Hex(0x8A5C3C), darkEarth = Hex(0x5E3B28);

// ---- behind the fence ----
struct Puff {
    float x, y, radius;
};

void sky(Sheet& s, bool isGrey) {
    constexpr Vector2 sun{1480, 170};
    constexpr Puff puffs[] = {{330, 190, 52}, {390, 160, 70},  {462, 186, 54},  {990, 120, 40},
                              {1040, 98, 54}, {1100, 122, 40}, {1700, 300, 38}, {1748, 280, 48}};
    s.Each(s.Area(), [&](int x, int y, float px, float py) {
        float away = (Vector2{px, py} - sun).Length();
        Color c = Mix(Hex(0x62BEFA), Hex(0xE2F6FF), Ease(0, 560, py));
        c = Mix(c, Hex(0xFFF4C0), 0.95f * (1 - Ease(56, 62, away)) + 0.45f * (1 - Ease(40, 420, away)));
        for (const Puff& puff : puffs) {
            float from = std::hypot(px - puff.x, (py - puff.y) * (py > puff.y ? 1.8f : 1));
            c = Mix(c, Mix(White, Hex(0xD9EEFB), Clamp01((py - puff.y) / 40)),
                    1 - Ease(puff.radius - 3, puff.radius, from));
        }
        for (int ridge = 0; ridge < 2; ++ridge) {
            float at = px * (ridge ? 0.0044f : 0.0036f) + (ridge ? 2.6f : 0.4f);
            float top = (ridge ? 470.f : 400.f) + 38 * (std::sin(at) + 0.3f * std::sin(at * 2.9f));
            Color hill = ridge ? Mix(Hex(0x9ADF74), Hex(0x62B956), Clamp01((py - top) / 190))
                               : Mix(Hex(0xB5E6B4), Hex(0x8CD09A), Clamp01((py - top) / 160));
            c = Mix(c, hill, Inside(top - py));
        }
        s.At(x, y) = isGrey ? Mix(c, Hex(0xB9B7A6), 0.42f) : c;
    });
}

void grove(Sheet& s, PicturesOnStrips& pictures) {
    constexpr struct {
        const char* name;
        int x, foot, size;
    } trees[] = {{"fir", 60, 560, 170},    {"tree", 190, 575, 190}, {"fir", 640, 560, 130},   {"tree", 760, 570, 160},
                 {"tree", 1230, 565, 150}, {"fir", 1330, 570, 160}, {"tree", 1760, 580, 210}, {"fir", 1880, 570, 180},
                 {"tree", -60, 575, 200},  {"fir", -190, 565, 150}, {"tree", 2030, 570, 170}, {"fir", 2150, 575, 190}};
    for (auto& tree : trees) pictures.Draw(s, tree.name, tree.x, tree.foot, tree.size);
}

// ---- the fence ----
void pickets(Sheet& s, const Palette& p, bool isBroken) {
    for (float y : {588.f, 682.f}) {
        s.RoundBox({farLeft, y, farRight - farLeft, 26}, 6, Mix(p.top, p.bottom, 0.5f), Mix(p.bottom, p.lip, 0.35f));
        s.RoundBox({farLeft, y + 22, farRight - farLeft, 4}, 2, Faint(p.lip, 0.5f));
    }
    constexpr float period = 82, width = 58;
    for (int i = -4; i * period < farRight; ++i) {
        float at = static_cast<float>(i), x = at * period - 8, lean = 0, top = fenceTop;
        if (isBroken) {
            if (scatter(at, 3) > 0.8f) continue;
            lean = 26 * (scatter(at, 9) - 0.5f);
            top += 70 * std::max(0.f, scatter(at, 5) - 0.5f);
        }
        auto plank = [&](Vector2 by) {
            return std::vector<Vector2>{Vector2{x + lean, top + 36} + by, Vector2{x + width / 2 + lean, top} + by,
                                        Vector2{x + width + lean, top + 36} + by, Vector2{x + width, 760} + by,
                                        Vector2{x, 760} + by};
        };
        s.Polygon(plank({7, 6}), 3, [](float, float, float) { return Hex(0x3C6B34, 0.28f); }, 6);
        s.Polygon(plank({}), 4, [&](float px, float py, float away) {
            Color c = Mix(p.top, p.bottom, 0.25f + 0.5f * Clamp01((py - top) / 230));
            c = Mix(c, p.lip, 0.16f * grain(px / 7 + at * 9, py / 130) + 0.3f * Ease(-7, 0, away));
            return Mix(c, White, 0.5f * (1 - Ease(5, 14, px - x - lean * (1 - (py - top) / 230))));
        });
    }
}

Color leaves(float x, float y, const Palette& p) {
    float clump = 0.5f * grain(x / 44, y / 38) + 0.3f * grain(x / 17, y / 15) + 0.2f * grain(x / 7, y / 6);
    return Mix(Darker(p.lip, 0.12f), p.top, Ease(0.2f, 0.8f, clump));
}

void hedge(Sheet& s, const Palette& p) {
    auto top = [](float x) { return fenceTop + 14 - 16 * std::fabs(std::sin(x / 61)) - 5 * std::sin(x / 17); };
    s.Each({farLeft, fenceTop - 30, farRight - farLeft, 260}, [&](int x, int y, float px, float py) {
        float deep = py - top(px);
        Color c = Mix(leaves(px, py, p), p.top, 0.4f * (1 - Ease(0, 46, deep)));
        s.Put(x, y, Darker(c, 0.25f * Ease(110, 210, deep)), Clamp01(deep + 0.5f));
    });
    constexpr int usual = 130, all = 172;  // the others grow where only longer screens show it
    for (int i = 0; i < all; ++i) {
        float at = static_cast<float>(i), x = roomWidth * scatter(at, 2), y = fenceTop + 14 + 180 * scatter(at, 4);
        if (i >= usual) x = i % 2 == 0 ? x / roomWidth * farLeft : Mix(roomWidth, farRight, x / roomWidth);
        float size = 20 + 12 * scatter(at, 6);
        Color petal = i % 3 == 0 ? White : i % 3 == 1 ? Hex(0xFF7FA8) : Hex(0xFFB0CB);
        s.Ellipse(about(x + 2, y + 4, size, size), Faint(p.lip, 0.55f), Faint(p.lip, 0.55f));
        s.Ellipse(about(x, y, size, size), Lighter(petal, 0.3f), Darker(petal, 0.08f));
        s.Ellipse(about(x, y - 1, size * 0.42f, size * 0.42f), Hex(0xFFE27A), Hex(0xF6B53C));
    }
}

void stones(Sheet& s, const Palette& p) {
    constexpr float tall = 47;
    s.RoundBox({farLeft, fenceTop + 20, farRight - farLeft, 240}, 0, Darker(p.lip, 0.1f));
    for (int row = 0; row < 5; ++row) {
        float y = fenceTop + 26 + static_cast<float>(row) * tall, x = -60 * scatter(static_cast<float>(row), 1);
        auto widthOf = [&](int i) { return 78 + 70 * scatter(static_cast<float>(i), static_cast<float>(row) + 3); };
        int first = 0;
        while (x > farLeft) x -= widthOf(--first);
        for (int i = first; x < farRight; ++i) {
            float at = static_cast<float>(i), wide = widthOf(i);
            Box stone{x + 2, y + 2, wide - 5, tall - 5};
            float tone = scatter(at + 4, static_cast<float>(row));
            s.RoundBox(stone, 15, [&](float px, float py, float away) {
                Color c = Mix(Mix(p.top, p.bottom, tone), p.lip, 0.16f * grain(px / 11, py / 9));
                c = Mix(c, White, 0.4f * Ease(-9, -2, away) * Clamp01((stone.Center().y - py) / 20));
                return Mix(c, p.lip, 0.5f * Ease(-9, 0, away) * Clamp01((py - stone.Center().y) / 18));
            });
            x += wide;
        }
    }
    s.Shadow({farLeft, fenceTop + 24, farRight - farLeft, 12}, 0, 6, Faint(wallShade, 0.5f));
    s.RoundBox({farLeft, fenceTop, farRight - farLeft, 30}, 10, Lighter(p.top, 0.3f), Mix(p.bottom, p.lip, 0.2f));
    for (float x : {-170.f, 150.f, 700.f, 1290.f, 1800.f, 2120.f})  // ivy hangs over it
        s.Each({x - 170, fenceTop - 26, 340, 190}, [&](int px, int py, float fx, float fy) {
            float across = (fx - x) / 160, reach = 120 * (1 - across * across) * (0.5f + 0.8f * grain(fx / 30, 3));
            float deep = fy - fenceTop + 12 * (1 - std::fabs(across));
            float cover =
                Clamp01(deep + 0.5f) * Clamp01((reach - deep) / 2) * Ease(0.28f, 0.34f, grain(fx / 12, fy / 10));
            s.Put(px, py, leaves(fx, fy, Theme::Colors("grass")), cover);
        });
}

void fringe(Sheet& s, bool isDry) {  // of grass, where the ground begins
    const Palette& grass = Theme::Colors(isDry ? "straw" : "grass");
    s.Each({farLeft, floorTop - 36, farRight - farLeft, 36}, [&](int x, int y, float px, float py) {
        float blade = std::fabs(std::sin(px / 5.3f + 2 * std::sin(px / 37))) * (0.4f + 0.6f * grain(px / 16, 1));
        float top = floorTop - 6 - 28 * blade;
        s.Put(x, y, Mix(grass.top, grass.bottom, Clamp01((py - top) / 30)), Clamp01(py - top));
    });
}

void paintYard(Sheet& s, PicturesOnStrips& pictures, const Palette& p, Fence fence) {
    const bool isBroken = fence == Fence::Broken;
    sky(s, isBroken);
    grove(s, pictures);
    if (fence == Fence::Hedge)
        hedge(s, p);
    else if (fence == Fence::Stones)
        stones(s, p);
    else
        pickets(s, p, isBroken);
    fringe(s, isBroken);
}

// ---- the ground ----
Color turf(const FloorPoint& at, const Palette& p) {
    float tuft = 0.6f * grain(at.sideways / 7, at.deep / 1.1f) + 0.4f * grain(at.sideways / 2.2f, at.deep / 0.5f);
    return Mix(p.top, p.bottom, 0.2f + 0.6f * tuft);
}

Color mown(float x, float y, const Palette& p) {
    FloorPoint at(x, y);
    float stripe = Ease(-0.06f, 0.06f, std::sin(at.sideways / 44));
    return Mix(turf(at, p), p.bottom, 0.42f * stripe);
}

Color meadow(float x, float y, const Palette& p) {
    constexpr float wide = 34, deepCell = 5.2f;
    constexpr Color petals[] = {White, Hex(0xFFD84E), Hex(0xFF8FB4), Hex(0xB99CF5)};
    FloorPoint at(x, y);
    Color c = turf(at, p);
    float column = std::floor(at.sideways / wide), row = std::floor(at.deep / deepCell);
    float chance = scatter(column, row);
    if (chance < 0.45f) return c;
    float dx = (repeated(at.sideways, wide) - wide * (0.3f + 0.4f * scatter(row, column))) * at.near / 400;
    float dy = (repeated(at.deep, deepCell) - deepCell * (0.3f + 0.4f * scatter(column + 9, row))) * at.near / at.deep;
    float size = at.near / 400 * (6 + 3 * chance), out = std::hypot(dx, dy * 1.25f);
    float petal = size * (0.8f + 0.2f * std::cos(5 * std::atan2(dy, dx)));
    c = Mix(c, petals[static_cast<int>(chance * 97) % 4], Inside(out - petal));
    return Mix(c, Hex(0xFFB52E), Inside(out - size * 0.36f));
}

Color path(float x, float y, const Palette& p) {
    FloorPoint at(x, y);
    float middle = 120 * std::sin(at.deep / 60 - 0.9f), fromMiddle = std::fabs(at.sideways - middle);
    float edge = 150 + 14 * grain(at.sideways / 20, at.deep / 5);
    if (fromMiddle > edge + 8) return mown(x, y, p);
    constexpr float wide = 62, deepCell = 9;
    float row = std::floor(at.deep / deepCell), shift = 31 * repeated(row, 2),
          column = std::floor((at.sideways + shift) / wide);
    float across = (repeated(at.sideways + shift, wide) / wide - 0.5f) * 2;
    float along = (repeated(at.deep, deepCell) / deepCell - 0.5f) * 2;
    float out = std::pow(std::fabs(across), 3.f) + std::pow(std::fabs(along), 3.f);
    const Palette& stone = Theme::Colors("marble");
    Color slab = Mix(Mix(Hex(0xF4E6D2), Hex(0xD9C3AC), scatter(column, row)), stone.lip, 0.2f * grain(x / 8, y / 5));
    slab = Mix(slab, White, 0.35f * Clamp01(along) * (1 - Ease(0.5f, 0.8f, out)));
    Color c = Mix(slab, Mix(p.bottom, earth, 0.35f), Ease(0.6f, 0.78f, out));
    return Mix(c, mown(x, y, p), Ease(edge, edge + 6, fromMiddle));
}

Color weeds(float x, float y, const Palette& p) {
    FloorPoint at(x, y);
    float bare = 0.7f * grain(at.sideways / 90, at.deep / 16) + 0.3f * grain(at.sideways / 18, at.deep / 3);
    Color ground = Mix(earth, darkEarth, 0.7f * grain(at.sideways / 9, at.deep));
    return Mix(turf(at, p), ground, Ease(0.52f, 0.6f, bare));
}

// In the order of their enumeration.
constexpr Pattern turfs[] = {mown, meadow, path, weeds};

// ---- what is built there ----
void legs(Sheet& s, std::initializer_list<Box> all, const Palette& p) {
    for (const Box& leg : all) s.RoundBox(leg, 5, Mix(p.bottom, p.lip, 0.5f), Darker(p.lip, 0.15f));
}
}  // namespace

Skin Yard(int w, int h, const Palette& p, Fence fence) {
    PicturesOnStrips pictures;
    if (w > largestSample) return wallInStrips(w, h, [&](Sheet& strip) { paintYard(strip, pictures, p, fence); });
    constexpr Box piece{560, 430, 312, 312};
    Sheet part(static_cast<int>(roomWidth), static_cast<int>(floorTop), static_cast<int>(piece.y),
               static_cast<int>(floorTop));
    paintYard(part, pictures, p, fence);
    return sample(w, h, piece, [&](float x, float y) {
        return part.At(static_cast<int>(x), std::min(part.bottom - 1, static_cast<int>(y)));
    });
}

Skin Lawn(int w, int h, const Palette& p, Turf turf) {
    Pattern colorAt = turfs[static_cast<size_t>(turf)];
    if (w <= largestSample) return sample(w, h, pieceOfFloor, colorAt, p);
    return floorInStrips(w, h, [&](Sheet& strip) {
        strip.Each(strip.Area(), [&](int x, int y, float px, float py) {
            Color c = Mix(colorAt(px, py + floorTop, p), p.lip, 0.25f * (1 - Ease(0, 60, py)));
            strip.At(x, y) = Mix(c, Hex(0x1F5A48), 0.3f * Ease(0.55f, 1.15f, std::fabs(px / (roomWidth / 2) - 1)));
        });
    });
}

Skin Bench(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 24);
    Sheet& s = skin.sheet;
    s.Glow(about(b.Center().x, b.Max().y - 2, b.w * 1.1f, 44), Faint(floorShade, 0.6f), 0.7f);
    const float seat = b.y + b.h * 0.56f;
    legs(s, {{b.x + 30, seat, 22, b.Max().y - seat - 12}, {b.Max().x - 52, seat, 22, b.Max().y - seat - 12}}, p);
    for (float x : {b.x + 18, b.Max().x - 42})
        s.RoundBox({x, b.y, 24, b.h * 0.62f}, 10, p.top, Mix(p.bottom, p.lip, 0.4f));
    for (int i = 0; i < 3; ++i) {
        Box slat{b.x + 6, b.y + 14 + static_cast<float>(i) * b.h * 0.155f, b.w - 12, b.h * 0.12f};
        s.Shadow(slat.Moved({0, 5}), 8, 4, Faint(floorShade, 0.35f));
        s.RoundBox(slat, 9, Lighter(p.top, 0.2f), p.bottom);
    }
    legs(s, {{b.x + 8, seat + 10, 26, b.Max().y - seat - 10}, {b.Max().x - 34, seat + 10, 26, b.Max().y - seat - 10}},
         p);
    s.RoundBox({b.x - 6, seat + 16, b.w + 12, 26}, 9, p.bottom, p.lip);
    s.RoundBox({b.x - 6, seat, b.w + 12, 26}, 9, Lighter(p.top, 0.35f), Mix(p.top, p.bottom, 0.6f));
    for (float x : {b.x - 8, b.Max().x - 18}) {
        s.RoundBox({x + 4, b.y + b.h * 0.36f, 18, seat - b.y - b.h * 0.36f + 4}, 5, p.bottom, p.lip);
        s.RoundBox({x - 2, b.y + b.h * 0.33f, 30, 18}, 8, Lighter(p.top, 0.3f), p.bottom);
    }
    return std::move(skin);
}

Skin Planter(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 24);
    Sheet& s = skin.sheet;
    s.Glow(about(b.Center().x, b.Max().y, b.w * 1.12f, 40), Faint(floorShade, 0.6f), 0.7f);
    s.Ellipse({b.x + 4, b.y - 16, b.w - 8, 44}, p.lip, p.lip);
    s.Ellipse({b.x + 14, b.y - 11, b.w - 28, 36}, earth, darkEarth);
    const float each = b.h / 3;
    for (int i = 0; i < 3; ++i) {
        Box board{b.x, b.y + 8 + static_cast<float>(i) * (each - 3), b.w, each - 4};
        s.RoundBox(board, 7, [&](float x, float y, float away) {
            Color c = Mix(p.top, p.bottom, 0.3f + 0.6f * (y - board.y) / board.h);
            return Mix(c, p.lip, 0.25f * grain(x / 60, y / 5) + 0.4f * Ease(-5, 0, away));
        });
    }
    for (float x : {b.x - 6, b.Max().x - 18})
        s.RoundBox({x, b.y, 24, b.h}, 7, Lighter(p.top, 0.2f), Mix(p.bottom, p.lip, 0.5f));
    return std::move(skin);
}

Skin Pond(int w, int h, const Palette& rim) {
    auto [skin, b] = sheetFor(w, h, 40);
    Sheet& s = skin.sheet;
    s.Glow(b.Grown(24).Moved({0, 10}), Hex(0x2E5A2A, 0.6f), 0.5f);
    s.Ellipse(b, Darker(rim.lip, 0.2f), Darker(rim.lip, 0.3f));
    const Box water = Box::Between(b.At({0.06f, 0.13f}), b.At({0.94f, 0.88f}));
    s.Shape(
        water, [&](float x, float y) { return FromEllipse(x, y, water); },
        [&](float x, float y, float away) {
            float u = (x - water.x) / water.w, v = (y - water.y) / water.h;
            Color c = Mix(Hex(0x3FA9DE), Hex(0xA6EAF7), Ease(0, 1, v));
            c = Mix(c, White,
                    0.45f * Ease(0.8f, 0.97f, std::sin(v * 34 + 3 * std::sin(u * 8))) *
                        Ease(0.45f, 0.7f, grain(u * 9, v * 7)));
            return Mix(c, Hex(0x1C6FA8), 0.5f * Ease(-24, -2, away) * (1 - v));
        });
    constexpr int count = 34;  // stones around it, the far ones first
    for (bool isNear : {false, true})
        for (int i = 0; i < count; ++i) {
            float at = static_cast<float>(i), angle = at / count * 6.2832f;
            if ((std::sin(angle) > 0) != isNear) continue;
            Vector2 foot = b.Center() + Vector2{std::cos(angle) * b.w * 0.475f, std::sin(angle) * b.h * 0.43f};
            float wide = b.w * 0.082f * (0.85f + 0.35f * scatter(at, 3)), tall = wide * 0.62f;
            Color light = Mix(rim.top, rim.bottom, scatter(at, 8) * 0.8f);
            s.Ellipse(about(foot.x, foot.y + 4, wide, tall), Darker(rim.lip, 0.25f), Darker(rim.lip, 0.25f));
            s.Ellipse(about(foot.x, foot.y, wide, tall), Lighter(light, 0.35f), Mix(light, rim.lip, 0.55f));
        }
    return std::move(skin);
}

Skin Puddles(int w, int h, const Palette& mud) {
    auto [skin, b] = sheetFor(w, h, 20);
    auto away = [&](float x, float y) { return FromEllipse(x, y, b.Grown(-14)) + 26 * (grain(x / 46, y / 20) - 0.5f); };
    skin.sheet.Shape(b.Grown(14), away, [&](float x, float y, float out) {
        Color c = Mix(mud.bottom, mud.lip, 0.4f + 0.5f * grain(x / 30, y / 9));
        return Mix(c, Hex(0x9DB7B4), 0.75f * Ease(-14, -26, out) * Ease(0.3f, 0.45f, grain(x / 90, y / 30)));
    });
    return std::move(skin);
}

Skin Arbor(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 40);
    Sheet& s = skin.sheet;
    const Palette& wood = Theme::Colors("ivory");
    const float eaves = b.y + b.h * 0.36f, foot = b.Max().y;
    s.Glow(about(b.Center().x, foot - 4, b.w * 1.05f, 70), Faint(floorShade, 0.55f), 0.6f);
    for (float part : {0.2f, 0.8f})
        s.RoundBox({b.x + b.w * part - 8, eaves - 10, 16, foot - eaves - 32}, 4, wood.bottom, wood.lip);
    s.RoundBox({b.x + b.w * 0.2f, foot - 140, b.w * 0.6f, 12}, 4, wood.top, wood.lip);  // a railing at the back
    for (float x = b.x + b.w * 0.25f; x < b.x + b.w * 0.78f; x += 34)
        s.RoundBox({x, foot - 134, 9, 92}, 3, wood.bottom, wood.lip);
    for (float part : {0.045f, 0.955f})
        s.RoundBox({b.x + b.w * part - 12, eaves - 10, 24, foot - eaves + 10}, 7, wood.top,
                   Mix(wood.bottom, wood.lip, 0.6f));

    constexpr int strips = 10;
    const Vector2 top{b.Center().x, b.y + 18};
    s.Shadow({b.x + 6, eaves, b.w - 12, 30}, 20, 12, Faint(floorShade, 0.4f));
    for (int i = 0; i < strips; ++i) {
        float from = static_cast<float>(i) / strips, to = from + 1.f / strips;
        Color color = i % 2 ? p.top : p.bottom;
        auto eave = [&](float part) { return Vector2{b.x - 14 + (b.w + 28) * part, eaves}; };
        auto ridge = [&](float part) { return top + Vector2{(part - 0.5f) * 60, 0}; };
        s.Polygon({ridge(from), ridge(to), eave(to), eave(from)}, 0.6f, [&](float, float y, float) {
            return Mix(Darker(color, 0.1f), Lighter(color, 0.3f), Clamp01((y - top.y) / (eaves - top.y)));
        });
        Box flap{eave(from).x, eaves - 4, (b.w + 28) / strips + 0.6f, 44};
        s.RoundBox(flap, flap.w / 2, Lighter(color, 0.12f), Darker(color, 0.12f));
        s.RoundBox({flap.x, flap.y, flap.w, 18}, 0, Darker(color, 0.08f), Lighter(color, 0.12f));
    }
    s.Ellipse(about(top.x, top.y - 8, 34, 34), Hex(0xFFE59A), Hex(0xE2A13A));
    return std::move(skin);
}
}  // namespace paint
