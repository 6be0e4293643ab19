#include "engine/view/paint/Room.h"

#include "engine/view/paint/RoomParts.h"
#include "engine/view/paint/Views.h"

namespace paint {
namespace {
constexpr float wainscotTop = 560;

// ---- walls: the colours are light, middle and that of the corners ----
Color paper(float y, const Palette& p) { return Mix(p.top, p.bottom, y / floorTop); }

Color stripes(float x, float y, const Palette& p) {
    constexpr float period = 120;
    float inStripe = repeated(x + 30, period);
    Color c = Mix(paper(y, p), White, 0.16f * (Ease(0, 1.5f, inStripe) - Ease(58, 59.5f, inStripe)));
    float shift = repeated(x + 30, 2 * period) < period ? 0 : period / 2;
    float dx = std::fabs(inStripe - 90), dy = std::fabs(repeated(y + shift, period) - 60);
    if (dx >= 16 || dy >= 16) return c;
    float fromPetal = FromEllipse(std::max(dx, dy), std::min(dx, dy), {-1, -4.2f, 16, 8.4f});
    return Mix(c, White, 0.3f * Inside(fromPetal));
}

Color blossoms(float x, float y, const Palette& p) {
    constexpr float period = 112;
    float shift = repeated(y, 2 * period) < period ? 0 : period / 2;
    float dx = repeated(x + shift, period) - period / 2, dy = repeated(y, period) - period / 2;
    float out = std::hypot(dx, dy);
    if (out > 26) return paper(y, p);
    Color c = Mix(paper(y, p), White, 0.6f * Inside(out - 13 - 9 * std::fabs(std::cos(2.5f * std::atan2(dx, dy)))));
    return Mix(c, Hex(0xFFD96A), Inside(out - 6));
}

Color lattice(float x, float y, const Palette& p) {
    constexpr float period = 110;
    float rising = std::fabs(repeated(x + 0.7f * y, period) - period / 2);
    float falling = std::fabs(repeated(x - 0.7f * y, period) - period / 2);
    Color c = Mix(paper(y, p), White, 0.35f * Inside(std::min(rising, falling) - 2));
    return Mix(c, Hex(0xFFF0B0), Inside(std::max(rising, falling) - 8));
}

Color peeling(float x, float y, const Palette& p) {
    float stain = grain(x / 170, y / 260) * 0.7f + grain(x / 40, y / 90) * 0.3f;
    Color c = Mix(Mix(paper(y, p), White, repeated(x, 80) < 40 ? 0.07f : 0), p.lip, 0.4f * Ease(0.5f, 0.9f, stain));
    float torn = grain(x / 210 + 9, y / 150 + 4) * 0.86f + grain(x / 22, y / 22) * 0.14f;
    if (torn < 0.7f) return c;
    float row = std::floor(y / 34), along = x + 40 * row;
    bool isJoint = repeated(y, 34) < 4 || repeated(along, 80) < 4;
    Color brick = isJoint ? Hex(0xB9AA98) : Mix(Hex(0xB5826A), Hex(0x97695A), scatter(std::floor(along / 80), row));
    c = Mix(c, Hex(0xE6DCCB), Ease(0.7f, 0.705f, torn));
    return Mix(c, Darker(brick, 0.3f * (1 - Ease(0.735f, 0.77f, torn))), Ease(0.73f, 0.735f, torn));
}

constexpr float tilesTop = 372, tileSide = 62;

// Kitchens have glazed tiles below, with a border in the middle colour.
Color glazed(float x, float y, const Palette& p) {
    constexpr float side = tileSide;
    if (y < tilesTop + side) {
        float dx = std::fabs(repeated(x, side) - side / 2), dy = std::fabs(y - tilesTop - side / 2);
        Color c = Mix(White, p.bottom, 0.9f * Inside(dx + dy - 25) - 0.5f * Inside(dx + dy - 12));
        return Mix(c, Darker(p.lip, 0.1f), 0.6f * (1 - Ease(1, 2.5f, std::min(side / 2 - dx, side / 2 - dy))));
    }
    float column = std::floor(x / side), row = std::floor((y - tilesTop) / side);
    float inTileX = repeated(x, side), inTileY = repeated(y - tilesTop, side);
    float edge = std::min({inTileX, inTileY, side - inTileX, side - inTileY});
    Color c = Mix(White, p.top, 0.35f + 0.3f * scatter(column, row));
    c = Mix(c, White, 0.7f * (1 - Ease(3, 9, std::min(inTileX, inTileY))));
    c = Mix(c, p.bottom, 0.3f * (1 - Ease(2, 7, side - std::max(inTileX, inTileY))));
    return Mix(c, p.bottom, 0.75f * (1 - Ease(0.8f, 2, edge)));
}

Color gingham(float x, float y, const Palette& p) {
    if (y > tilesTop) return glazed(x, y, p);
    constexpr float period = 92;
    float cloth = (repeated(x, period) < period / 2 ? 0.5f : 0) + (repeated(y, period) < period / 2 ? 0.5f : 0);
    return Mix(Lighter(p.top, 0.55f), Mix(p.top, p.bottom, 0.55f), cloth);
}

Color lemons(float x, float y, const Palette& p) {
    if (y > tilesTop) return glazed(x, y, p);
    constexpr float period = 124;
    float row = std::floor(y / period), shift = repeated(row, 2) < 1 ? 0 : period / 2;
    float dx = repeated(x + shift, period) - period / 2, dy = repeated(y, period) - period / 2;
    float along = 0.8f * dx + 0.6f * dy, across = 0.8f * dy - 0.6f * dx;
    Color c = paper(y, p);
    float leaf = FromEllipse(dx, dy, {2, -33, 34, 15});
    c = Mix(c, Hex(0x7CC653), Inside(leaf));
    float fruit =
        std::min(FromEllipse(along, across, {-24, -17, 48, 34}), FromEllipse(along, across, {-30, -6, 60, 12}));
    return Mix(c, Mix(Hex(0xFFF09A), Hex(0xFFC93C), Clamp01((across + 14) / 28)), Inside(fruit));
}

Color waves(float x, float y, const Palette& p) {
    if (y > tilesTop) return glazed(x, y, p);
    constexpr float side = 96;
    float row = std::floor(y / (side / 2)), shift = repeated(row, 2) < 1 ? 0 : side / 2;
    float dx = repeated(x + shift, side) - side / 2, dy = side / 2 - repeated(y, side / 2);
    float out = std::hypot(dx, dy);
    Color c = Mix(paper(y, p), Lighter(p.top, 0.5f), 0.8f * Inside(std::fabs(repeated(out, 16) - 8) - 2.5f));
    return out > side / 2 ? paper(y, p) : c;
}

Color greasy(float x, float y, const Palette& p) {
    Color c = y > tilesTop ? glazed(x, y, p) : paper(y, p);
    float column = std::floor(x / tileSide), row = std::floor((y - tilesTop) / tileSide);
    if (y > tilesTop && scatter(column + 5, row) > 0.86f) c = Mix(Hex(0xA8937C), Hex(0x8F7B68), grain(x / 9, y / 9));
    float soot = grain(x / 190, y / 240) * 0.7f + grain(x / 45, y / 100) * 0.3f;
    return Mix(c, p.lip, 0.18f + 0.5f * Ease(0.45f, 0.9f, soot));
}

// ---- floors: the colours are light, dark and that of the joints ----
constexpr float plankWidth = 62;

Color planks(float x, float y, const Palette& p) {
    constexpr float plankLength = 78;
    FloorPoint at(x, y);
    float plank = std::floor(at.sideways / plankWidth), shift = scatter(plank, 7) * 130;
    float piece = std::floor((at.deep + shift) / plankLength);
    Color c = Mix(p.top, p.bottom, 0.25f + 0.55f * scatter(plank, piece));
    c = Mix(c, Darker(p.bottom, 0.12f),
            0.2f * Ease(0.35f, 0.9f, grain(at.sideways * .35f + plank * 9, at.deep * .035f + piece * 5)));
    float toSide = at.ToJointAcross(plankWidth), toEnd = at.ToJointAlong(plankLength, shift);
    c = Mix(c, Lighter(c, 0.5f), 0.22f * (Ease(1.5f, 3, toSide) - Ease(3, 6, toSide)));
    return Mix(c, p.lip, 0.55f * (1 - Ease(0.4f, 2.2f, toSide)) + 0.45f * (1 - Ease(0.4f, 1.8f, toEnd)));
}

Color tiles(float x, float y, const Palette& p) {
    constexpr float tileWidth = 130, tileLength = 20;
    FloorPoint at(x, y);
    bool isLight = repeated(std::floor(at.sideways / tileWidth) + std::floor(at.deep / tileLength), 2) < 1;
    Color c = Darker(isLight ? p.top : p.bottom, 0.05f * grain(at.sideways / 30, at.deep / 4));
    return Mix(c, p.lip, 1 - Ease(1, 2.6f, std::min(at.ToJointAcross(tileWidth), at.ToJointAlong(tileLength))));
}

Color carpet(float x, float y, const Palette& p) {
    FloorPoint at(x, y);
    float wave = at.deep + 2.2f * std::sin(at.sideways / 18);
    Color c = Mix(p.top, p.bottom, 0.2f + 0.6f * Ease(-0.15f, 0.15f, std::sin(wave / 2.6f)));
    return Mix(c, p.lip, 0.14f * grain(x / 3, y / 2));
}

Color wornPlanks(float x, float y, const Palette& p) {
    FloorPoint at(x, y);
    Color c = Mix(planks(x, y, p), p.lip, 0.5f * Ease(0.55f, 0.85f, grain(at.sideways / 90, at.deep / 14)));
    float plank = std::floor(at.sideways / plankWidth);
    bool isMissing = scatter(plank, std::floor(at.deep / 16 + scatter(plank, 3))) > 0.955f;
    return isMissing ? Darker(p.lip, 0.35f) : c;
}

Color bricks(float x, float y, const Palette& p) {  // in pairs that cross, as in old kitchens
    constexpr float side = 96, length = 15;
    FloorPoint at(x, y);
    float column = std::floor(at.sideways / side), row = std::floor(at.deep / length);
    bool lies = repeated(column + row, 2) < 1;
    float joint = lies ? at.ToJointAlong(length / 2) : at.ToJointAcross(side / 2);
    float piece = lies ? std::floor(at.deep / length * 2) : std::floor(at.sideways / side * 2);
    Color c = Mix(p.top, p.bottom, 0.15f + 0.7f * scatter(piece + 31 * row, column));
    c = Darker(c, 0.08f * grain(at.sideways / 9, at.deep / 2));
    return Mix(c, p.lip, 1 - Ease(0.8f, 2.4f, std::min({joint, at.ToJointAcross(side), at.ToJointAlong(length)})));
}

// In the order of their enumerations.
constexpr Pattern wallPatterns[] = {stripes, blossoms, lattice, peeling, gingham, lemons, waves, greasy};
constexpr Pattern floorPatterns[] = {planks, tiles, carpet, wornPlanks, bricks};

Box band(float top, float tall) { return {farLeft - 40, top, farRight - farLeft + 80, tall}; }

void cornice(Sheet& s) {
    s.Shadow(band(22, 12), 0, 9, Faint(wallShade, 0.25f));
    s.RoundBox(band(-20, 44), 0, Hex(0xFFFDF6), Hex(0xF1E6D6));
    s.RoundBox(band(24, 9), 0, Hex(0xDCCBB8), Hex(0xF6EDE0));
}

void skirting(Sheet& s) {
    s.RoundBox(band(floorTop - 34, 34), 0, White, Hex(0xE9DAC8));
    s.RoundBox(band(floorTop - 34, 3), 0, Hex(0xD6C4AE));
}

void wainscot(Sheet& s) {
    s.Shadow(band(wainscotTop + 4, 10), 0, 7, Faint(wallShade, 0.35f));
    s.RoundBox(band(wainscotTop + 12, floorTop - wainscotTop - 12), 0, Hex(0xFFFBF2), Hex(0xF3E8DA));
    for (float x = 24 - 3 * 156; x < farRight; x += 156) {
        Box field{x, wainscotTop + 42, 130, floorTop - wainscotTop - 94};
        s.RoundBox(field, 8, [&](float px, float py, float away) {  // sunk in, and lit from the upper left
            float shaded = Clamp01(1 - std::min(px - field.x, py - field.y) / 10);
            float lit = Clamp01(1 - std::min(field.Max().x - px, field.Max().y - py) / 10), rim = Ease(-10, 0, away);
            return Mix(Mix(Hex(0xF8EFE2), Hex(0xD9C7B2), 0.8f * shaded * rim), White, 0.9f * lit * rim);
        });
    }
    s.RoundBox(band(wainscotTop, 20), 0, White, Hex(0xEFE2D2));
}

// ---- the window ----
void curtain(Sheet& s, const Box& b, bool left, const Color& cloth) {
    constexpr float tie = 0.62f;  // where it is gathered
    auto down = [&](float y) { return Clamp01((y - b.y) / b.h); };
    auto inwards = [&](float x) { return left ? x - b.x : b.Max().x - x; };
    auto reach = [&](float y) { return b.w * (0.52f + 0.48f * std::pow(std::fabs(down(y) - tie) / tie, 1.3f)); };
    s.Shadow({left ? b.x - 4 : b.Max().x - 56, b.y + 14, 60, b.h - 32}, 8, 9, Faint(wallShade, 0.35f));
    auto away = [&](float x, float y) {
        float hem = b.Max().y + 5 * std::sin(inwards(x) * 0.12f);
        return std::max({inwards(x) - reach(y), -inwards(x), b.y - y, y - hem});
    };
    s.Shape(b.Grown(8), away, [&](float x, float y, float) {
        float part = Clamp01(inwards(x) / reach(y));
        if (std::fabs(down(y) - tie) < 0.022f) return Mix(Hex(0xFFE08A), Hex(0xE9A93C), part);
        Color c = Mix(Darker(cloth, 0.1f), Lighter(cloth, 0.35f), 0.5f + 0.5f * std::sin(part * 26));
        return Mix(c, Darker(cloth, 0.25f), 0.35f * Ease(0.8f, 1, part) + 0.2f * down(y));
    });
}

void curtains(Sheet& s, const Box& glass, const Palette& p) {
    Box cloth{glass.x - 62, glass.y - 44, glass.w * 0.3f, glass.h + 112};
    curtain(s, cloth, true, p.bottom);
    curtain(s, cloth.Moved({glass.w + 124 - cloth.w, 0}), false, p.bottom);
    Box rod{glass.x - 90, glass.y - 62, glass.w + 180, 16};
    s.Shadow(rod.Moved({0, 8}), 6, 6, Faint(wallShade, 0.35f));
    s.RoundBox(rod, 8, Hex(0xF6C877), Hex(0xB9772F));
    for (float x : {rod.x - 4, rod.Max().x + 4}) s.Ellipse(about(x, rod.y + 8, 34, 34), Hex(0xFFDD93), Hex(0xC07F33));
}

void awning(Sheet& s, const Box& glass, const Palette& p) {
    constexpr int strips = 11;
    const Box cloth{glass.x - 46, glass.y - 44, glass.w + 92, 130};
    const float each = cloth.w / strips;
    s.Shadow(cloth.Moved({0, 12}), 20, 12, Faint(wallShade, 0.35f));
    for (int i = 0; i < strips; ++i) {
        Box strip{cloth.x + each * static_cast<float>(i) - 0.5f, cloth.y, each + 1, cloth.h};
        Color color = i % 2 == 0 ? p.bottom : p.top;
        s.RoundBox(strip, each / 2, Lighter(color, 0.2f), Darker(color, 0.08f));
        s.RoundBox({strip.x, strip.y, strip.w, each}, 0, Darker(color, 0.1f), Lighter(color, 0.08f));
    }
    s.RoundBox({cloth.x - 10, cloth.y - 12, cloth.w + 20, 22}, 11, p.bottom, p.lip);
}

void shutters(Sheet& s, const Box& glass, const Palette& p) {
    for (float x : {glass.x - 104, glass.Max().x - 6}) {
        const Box leaf{x, glass.y - 20, 110, glass.h + 32};
        s.Shadow(leaf.Moved({0, 8}), 10, 5, Faint(wallShade, 0.4f));
        s.RoundBox(leaf, 12, Lighter(p.bottom, 0.2f), p.bottom);
        s.RoundBox(leaf.Grown(-14), 6, p.lip);
        for (float y = leaf.y + 17; y + 20 < leaf.Max().y - 14; y += 24)
            s.RoundBox({leaf.x + 16, y, leaf.w - 32, 20}, 4, Lighter(p.bottom, 0.35f), p.bottom);
    }
}

void boards(Sheet& s, const Box& glass, const Palette& p) {
    s.RoundBox(glass.Grown(24), 18,
               [&](float x, float y, float) { return Faint(p.bottom, 0.4f + 0.3f * grain(x / 60, y / 60)); });
    for (auto [left, right] : {std::pair(0.42f, 0.2f), {0.55f, 0.8f}}) {
        Vector2 from = glass.At({-0.07f, left}), to = glass.At({1.07f, right}), half{0, 26};
        s.Line(from + Vector2{30, 10}, to + Vector2{-30, 10}, 52, Faint(floorShade, 0.25f));
        s.Polygon({from - half, to - half, to + half, from + half}, 3,
                  [&](float x, float y, float) { return Mix(p.top, p.bottom, grain(x / 90, y / 7)); });
        for (Vector2 nail : {from + (to - from) * 0.04f, from + (to - from) * 0.96f})
            s.Ellipse(about(nail.x, nail.y, 12, 12), p.lip, Darker(p.lip, 0.4f));
    }
}

// ---- rugs: u and v run from -1 to 1 ----
float within(float radius, float out) { return 1 - Ease(radius - 0.006f, radius + 0.006f, out); }

Color weave(RugPattern pattern, float u, float v, const Palette& p) {
    float out = std::hypot(u, v), angle = std::atan2(v, u);
    Color c = Mix(p.bottom, p.top, within(0.963f, out) - within(0.928f, out));
    if (pattern == RugPattern::Rings)
        return Mix(c, p.top, within(0.86f, out) * Ease(-0.1f, 0.1f, std::sin(out * 22 + 1)));
    if (pattern == RugPattern::Checks) {
        float threads = Ease(-0.1f, 0.1f, std::sin(u * 16)) + Ease(-0.1f, 0.1f, std::sin(v * 9));
        return Mix(c, Mix(p.top, p.bottom, threads / 2), within(0.87f, out));
    }
    c = Mix(c, p.top, within(0.8f + 0.035f * std::cos(angle * 24), out));
    c = Mix(c, Lighter(p.bottom, 0.35f), within(0.56f, out));
    c = Mix(c, p.top, within(0.36f + 0.12f * std::cos(angle * 8), out));
    return Mix(c, p.bottom, within(0.145f, out));
}

void paintWall(Sheet& s, const Palette& p, WallPattern pattern) {
    const Pattern colorAt = wallPatterns[static_cast<size_t>(pattern)];
    const bool isTiled = pattern >= WallPattern::Gingham;
    const Box all = Box::Between(s.Area().Min(), {s.Area().Max().x, floorTop});
    s.Each(all, [&](int x, int y, float px, float py) {
        if (py < 0) {
            s.At(x, y) = ceiling(px, py);
            return;
        }
        float u = (px - roomWidth / 2) / 1150, v = (py - horizon) / 620;
        float corner = 0.34f * Ease(0.55f, 1.35f, std::sqrt(u * u + v * v));
        s.At(x, y) = py < wainscotTop + 20 || isTiled ? Mix(colorAt(px, py, p), p.lip, corner) : White;
    });
    if (!isTiled) wainscot(s);
    cornice(s);
    skirting(s);
    if (pattern == WallPattern::Peeling || pattern == WallPattern::Greasy) {
        s.Each(all, [&](int x, int y, float px, float py) {
            bool isWood = py < 33 || py > (isTiled ? floorTop - 34 : wainscotTop);
            if (isWood) s.Put(x, y, p.lip, 0.3f + 0.35f * grain(px / 70, py / 120));
        });
    }
}

void paintFloor(Sheet& s, float top, const Palette& p, FloorPattern pattern) {
    const Pattern colorAt = floorPatterns[static_cast<size_t>(pattern)];
    s.Each({farLeft, top, farRight - farLeft, roomHeight}, [&](int x, int y, float px, float fromAbove) {
        const float py = fromAbove - top;
        Color c = Mix(colorAt(px, py + floorTop, p), Darker(p.lip, 0.3f), 0.3f * (1 - Ease(0, 100, py)));
        c = Mix(c, floorShade, 0.3f * (1 - Ease(0, 22, py)));
        s.At(x, y) = Mix(c, Hex(0x6B3448), 0.32f * Ease(0.5f, 1.15f, std::fabs(px / (roomWidth / 2) - 1)));
    });
}
}  // namespace

Skin Wall(int w, int h, const Palette& p, WallPattern pattern) {
    const Pattern colorAt = wallPatterns[static_cast<size_t>(pattern)];
    if (w <= largestSample) return sample(w, h, {30, 224, 230, 230}, colorAt, p);
    return wallInStrips(w, h, [&](Sheet& strip) { paintWall(strip, p, pattern); });
}

Skin Floor(int w, int h, const Palette& p, FloorPattern pattern) {
    const Pattern colorAt = floorPatterns[static_cast<size_t>(pattern)];
    if (w <= largestSample) return sample(w, h, pieceOfFloor, colorAt, p);
    return floorInStrips(w, h, [&](Sheet& strip) { paintFloor(strip, 0, p, pattern); });
}

Skin Room(int w, int h) {
    const Vector2 more = Screen::Beyond();
    const Extent before{static_cast<int>(more.x), static_cast<int>(more.y)};
    const Extent all{static_cast<int>(Screen::width), static_cast<int>(Screen::height)};
    auto paint = [](Sheet& strip) {
        paintWall(strip, Theme::Colors("mint"), WallPattern::Stripes);
        paintFloor(strip, floorTop, Theme::Colors("oak"), FloorPattern::Planks);
    };
    return {.texture = InStrips(all, {w, h}, paint, before)};
}

Skin Window(int w, int h, const Palette& p, WindowDress dress, WindowView view) {
    auto [skin, glass] = sheetFor(w, h, 116);
    Sheet& s = skin.sheet;
    s.Shadow(glass.Grown(20).Moved({0, 14}), 16, 14, Faint(wallShade, 0.4f));
    s.RoundBox(glass.Grown(24), 18, White, Hex(0xEFE3D3));
    s.RoundBox(glass.Grown(8), 12, Hex(0xD8C8B4), Hex(0xF5ECDF));
    s.RoundBox(glass, 10, [&](float x, float y, float) {
        return ViewThrough(view, (x - glass.x) / glass.w, (y - glass.y) / glass.h, glass.w / glass.h);
    });
    for (float part : {1 / 3.f, 2 / 3.f})
        s.RoundBox({glass.x + glass.w * part - 8, glass.y, 16, glass.h}, 2, White, Hex(0xEADCCA));
    s.RoundBox({glass.x, glass.y + glass.h * 0.36f - 7, glass.w, 14}, 2, White, Hex(0xE2D3BF));

    Box sill{glass.x - 44, glass.Max().y + 16, glass.w + 88, 30};
    s.Shadow(sill.Moved({0, 8}), 4, 6, Faint(wallShade, 0.35f));
    s.RoundBox(sill, 8, White, Hex(0xE5D6C2));

    if (dress == WindowDress::Curtains) curtains(s, glass, p);
    if (dress == WindowDress::Awning) awning(s, glass, p);
    if (dress == WindowDress::Shutters) shutters(s, glass, p);
    if (dress == WindowDress::Boards) boards(s, glass, p);
    return std::move(skin);
}

Skin Rug(int w, int h, const Palette& p, RugPattern kind) {
    auto [skin, b] = sheetFor(w, h, 36);
    skin.sheet.Glow(b.Grown(22).Moved({0, 10}), Faint(floorShade, 0.55f), 0.5f);
    skin.sheet.Ellipse(b.Moved({0, 6}), p.lip, p.lip);
    auto pattern = [&](float x, float y, float) {
        float u = (x - b.Center().x) / b.w * 2, v = (y - b.Center().y) / b.h * 2;
        return Mix(weave(kind, u, v, p), p.lip, 0.06f + 0.06f * std::sin(y * 2.2f));
    };
    skin.sheet.Shape(b, [&](float x, float y) { return FromEllipse(x, y, b); }, pattern);
    return std::move(skin);
}

Skin Blueprint(int w, int h, const Palette& p) {
    auto paint = [&](Sheet& strip) {
        strip.Each(strip.Area(), [&](int x, int y, float, float py) {
            float line = x % 200 < 2 || y % 200 < 2 ? 0.3f : x % 40 == 0 || y % 40 == 0 ? 0.16f : 0;
            strip.At(x, y) = Lighter(Mix(p.bottom, p.lip, py / strip.Area().h), line);
        });
    };
    return {.texture = InStrips({w, h}, {w, h}, paint)};
}

Skin Shelf(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 40);
    skin.sheet.Shadow(b.Moved({0, 14}), 6, 9, Faint(wallShade, 0.42f));
    for (float x : {b.x + 36, b.Max().x - 50}) skin.sheet.RoundBox({x, b.Max().y - 8, 14, 30}, 5, p.bottom, p.lip);
    skin.sheet.RoundBox(b, 7, p.top, Mix(p.bottom, p.lip, 0.5f));
    return std::move(skin);
}

Skin Cabinet(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 32);
    Sheet& s = skin.sheet;
    s.Glow(about(b.Center().x, b.Max().y, b.w * 1.12f, 48), Faint(floorShade, 0.65f), 0.6f);
    for (float x : {b.x + 22, b.Max().x - 46}) s.RoundBox({x, b.Max().y - 30, 24, 30}, 5, p.lip, Darker(p.lip, 0.3f));
    s.RoundBox({b.x, b.y + 10, b.w, b.h - 26}, 16, Mix(p.top, p.bottom, 0.7f), Mix(p.bottom, p.lip, 0.4f));
    s.RoundBox({b.x - 10, b.y, b.w + 20, 24}, 10, p.top, p.bottom);
    constexpr int doors = 3;
    float each = (b.w - 14) / doors;
    for (int i = 0; i < doors; ++i) {
        Box door{b.x + 12 + static_cast<float>(i) * each, b.y + 34, each - 10, b.h - 64};
        s.RoundBox(door, 9, p.lip);
        s.RoundBox(door.Grown(-2), 8, p.top, p.bottom);
        s.Ellipse(about(door.Center().x, door.y + door.h / 3, 18, 18), Hex(0xFFE6A0), Hex(0xD9912F));
    }
    return std::move(skin);
}

Skin Bed(int w, int h, const Palette& quilt, BedFrame frame) {
    const Palette& wood = Theme::Colors(frame == BedFrame::Painted ? "ivory"
                                        : frame == BedFrame::Worn  ? "driftwood"
                                                                   : "wood");
    auto [skin, b] = sheetFor(w, h, 16);
    Sheet& s = skin.sheet;
    auto part = [&](float left, float top, float right, float bottom) {
        return Box::Between(b.At({left, top}), b.At({right, bottom}));
    };
    const Color linen = Mix(White, quilt.top, 0.6f);
    s.RoundBox(part(0.03f, 0.66f, 0.97f, 0.87f), 10, wood.bottom, wood.lip);
    s.RoundBox(part(0.05f, 0.44f, 0.95f, 0.7f), 26, linen, Darker(linen, 0.12f));
    s.Shadow(part(0.09f, 0.36f, 0.3f, 0.5f), 20, 6, Faint(floorShade, 0.3f));
    s.RoundBox(part(0.08f, 0.27f, 0.31f, 0.48f), 34, Lighter(linen, 0.5f), Darker(linen, 0.08f));

    const Box cover = part(0.33f, 0.37f, 0.95f, 0.8f);
    s.Shadow(cover.Moved({0, 8}), 30, 7, Faint(floorShade, 0.4f));
    s.RoundBox(cover, 36, [&](float x, float y, float away) {
        float shift = repeated(y, 80) < 40 ? 0 : 28;
        float fromDot = std::hypot(repeated(x + shift, 56) - 28, repeated(y, 40) - 20) - 7;
        Color c = Mix(Lighter(quilt.bottom, 0.3f), quilt.bottom, (y - cover.y) / cover.h);
        return Mix(Mix(c, quilt.top, 0.8f * Inside(fromDot)), quilt.lip, 0.35f * Ease(-16, 0, away));
    });
    s.RoundBox(part(0.31f, 0.355f, 0.42f, 0.81f), 24, Lighter(quilt.top, 0.4f), Darker(quilt.top, 0.1f));
    for (const Box& post : {part(0, 0.08f, 0.075f, 1), part(0.93f, 0.36f, 1, 1)}) {
        s.RoundBox(post, 14,
                   [&](float x, float, float) { return Mix(wood.top, wood.lip, 0.7f * (x - post.x) / post.w); });
        s.Ellipse(about(post.Center().x, post.y - 2, post.w + 12, post.w + 12), wood.top,
                  Mix(wood.bottom, wood.lip, 0.4f));
    }
    return std::move(skin);
}

Skin Table(int w, int h, const Palette& p) {
    auto [skin, b] = sheetFor(w, h, 16);
    Sheet& s = skin.sheet;
    float x = b.Center().x, top = b.y + 26, foot = b.Max().y - 13;
    s.Glow(about(x, foot + 4, b.w * 0.92f, 44), Faint(floorShade, 0.6f), 0.7f);
    s.Ellipse(about(x, foot, b.w * 0.48f, 26), p.bottom, p.lip);
    s.RoundBox({x - 12, top, 24, foot - top}, 6, p.bottom, p.lip);
    s.Ellipse(about(x, top + 14, b.w, 52), p.lip, Darker(p.lip, 0.2f));
    s.Ellipse(about(x, top, b.w, 52), p.top, p.bottom);
    s.Ellipse(about(x, top - 2, b.w - 20, 40), Lighter(p.top, 0.25f), Mix(p.top, p.bottom, 0.6f));
    return std::move(skin);
}
}  // namespace paint
