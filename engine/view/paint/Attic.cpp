#include "engine/view/paint/Attic.h"

#include "engine/view/paint/RoomParts.h"
#include "engine/view/paint/Views.h"

namespace paint {
namespace {
constexpr float kneeWall = 470, slopeWidth = 640;  // the roof comes down so far, and begins so far from the corner
constexpr float wainscot = 600;

// How far a point is below the roof, in pixels across it.
float belowRoof(float x, float y) {
    constexpr float length = 794;  // of the slope
    float fromCorner = std::min(x, roomWidth - x);
    return (y * slopeWidth - kneeWall * (slopeWidth - fromCorner)) / length;
}

Color plain(float y, const Palette& p) { return Mix(p.top, p.bottom, y / floorTop); }

Color boards(float x, float y, const Palette& p) {
    constexpr float wide = 66;
    float board = std::floor(x / wide), edge = wide / 2 - std::fabs(repeated(x, wide) - wide / 2);
    Color c = Mix(p.top, p.bottom, 0.15f + 0.45f * scatter(board, 3) + 0.3f * y / floorTop);
    c = Mix(c, p.lip, 0.3f * Ease(0.45f, 0.9f, grain(x / 6 + board * 7, y / 120)));
    return Mix(c, p.lip, 0.8f * (1 - Ease(0.5f, 2.6f, edge)));
}

Color stars(float x, float y, const Palette& p) {
    constexpr float period = 104;
    float row = std::floor(y / period), shift = repeated(row, 2) < 1 ? 0 : period / 2;
    float column = std::floor((x + shift) / period);
    float dx = repeated(x + shift, period) - period / 2, dy = repeated(y, period) - period / 2;
    float size = 11 + 9 * scatter(column, row), angle = std::atan2(dy, dx) + scatter(row, column);
    constexpr float fifth = 1.2566f;  // of a turn
    constexpr float hollow = 0.5f;    // how near a star comes to its middle between two of its points
    float toHollow = std::fabs(repeated(angle, fifth) - fifth / 2), toPoint = fifth / 2 - toHollow;
    float edge = size * hollow * std::sin(fifth / 2) / (std::sin(toPoint) + hollow * std::sin(toHollow));
    return Mix(plain(y, p), Hex(0xFFDF8A), 0.8f * Inside(std::hypot(dx, dy) - edge));
}

Color moons(float x, float y, const Palette& p) {
    constexpr float period = 128;
    float row = std::floor(y / period), shift = repeated(row, 2) < 1 ? 0 : period / 2;
    float dx = repeated(x + shift, period) - period / 2, dy = repeated(y, period) - period / 2;
    float crescent = std::max(std::hypot(dx, dy) - 22, 19 - std::hypot(dx - 11, dy + 5));
    Color c = Mix(plain(y, p), Lighter(p.top, 0.65f), 0.8f * Inside(crescent));
    float dot = std::hypot(std::fabs(dx) - period / 2, dy);
    return Mix(c, Lighter(p.top, 0.5f), 0.7f * Inside(dot - 5));
}

Color bare(float x, float y, const Palette& p) {
    Color c = boards(x, y, p);
    float damp = 0.7f * grain(x / 200, y / 170) + 0.3f * grain(x / 50, y / 60);
    return Mix(c, Darker(p.lip, 0.2f), 0.55f * Ease(0.5f, 0.85f, damp));
}

// In the order of their enumeration.
constexpr Pattern patterns[] = {boards, stars, moons, bare};

Color roof(float x, float below, const Palette& wood) {  // boards along it, and a beam at its edge
    constexpr float wide = 74, beam = 34;
    float up = -below;
    if (up < beam) return Mix(Lighter(wood.top, 0.1f), Mix(wood.bottom, wood.lip, 0.5f), Ease(0, 1, up / beam));
    float board = std::floor((up - beam) / wide), edge = wide / 2 - std::fabs(repeated(up - beam, wide) - wide / 2);
    Color c = Mix(wood.bottom, wood.lip, 0.3f + 0.3f * scatter(board, 5) + 0.2f * grain(x / 120, up / 5));
    c = Mix(c, Darker(wood.lip, 0.3f), 1 - Ease(0.8f, 2.8f, edge));
    return Mix(c, Darker(wood.lip, 0.4f), 0.5f * (1 - Ease(0, 26, up - beam)));
}

void paintWall(Sheet& s, const Palette& p, AtticPattern pattern) {
    const Pattern colorAt = patterns[static_cast<size_t>(pattern)];
    const bool isBare = pattern == AtticPattern::Bare;
    const Palette& wood = Theme::Colors(isBare ? "driftwood" : "walnut");
    s.Each(s.Area(), [&](int x, int y, float px, float py) {
        float below = belowRoof(px, py);
        if (below < -0.5f) {
            s.At(x, y) = roof(px, below, wood);
            return;
        }
        float u = (px - roomWidth / 2) / 1000, v = (py - 360) / 620;
        Color c = Mix(colorAt(px, py, p), p.lip, 0.45f * Ease(0.3f, 1.2f, std::sqrt(u * u + v * v)));
        c = Darker(c, 0.45f * (1 - Ease(0, 46, below)));
        s.At(x, y) = Mix(roof(px, std::min(below, 0.f), wood), c, Clamp01(below + 0.5f));
    });

    auto band = [&](float top, float tall, const Color& light, const Color& dark) {
        s.RoundBox({farLeft - 40, top, farRight - farLeft + 80, tall}, 0, light, dark);
    };
    s.Shadow({farLeft - 40, wainscot + 2, farRight - farLeft + 80, 12}, 0, 7, Faint(p.lip, 0.7f));
    s.Each(
        {farLeft, wainscot + 10, farRight - farLeft, floorTop - wainscot - 10}, [&](int x, int y, float px, float py) {
            float edge = 48 - std::fabs(repeated(px, 96) - 48);
            Color c =
                Mix(Mix(wood.top, wood.bottom, 0.5f), wood.lip, 0.25f + 0.5f * (py - wainscot) / (floorTop - wainscot));
            c = Mix(c, wood.lip, 0.25f * grain(px / 8, py / 90));
            s.At(x, y) = Mix(c, Darker(wood.lip, 0.3f), 0.8f * (1 - Ease(0.8f, 3, edge)));
        });
    band(wainscot, 18, Lighter(wood.top, 0.15f), wood.bottom);
    band(floorTop - 30, 30, Mix(wood.top, wood.bottom, 0.4f), Mix(wood.bottom, wood.lip, 0.7f));
}
}  // namespace

Skin AtticWall(int w, int h, const Palette& p, AtticPattern pattern) {
    const Pattern colorAt = patterns[static_cast<size_t>(pattern)];
    if (w <= largestSample) return sample(w, h, {830, 224, 230, 230}, colorAt, p);
    return wallInStrips(w, h, [&](Sheet& strip) { paintWall(strip, p, pattern); });
}

Skin SkylightWindow(int w, int h, const Palette& p, Skylight shape) {
    auto [skin, b] = sheetFor(w, h, 90);
    Sheet& s = skin.sheet;
    const std::vector<Vector2> gable{b.At({0, 1}), b.At({0, 0.42f}), b.At({0.5f, 0}), b.At({1, 0.42f}), b.At({1, 1})};
    auto away = [&](float x, float y) {
        if (shape == Skylight::Gable) return FromPolygon(x, y, gable);
        if (shape != Skylight::Arch) return FromEllipse(x, y, b);
        const Box upper{b.x, b.y, b.w, b.h * 1.1f};
        return y < upper.Center().y ? FromEllipse(x, y, upper) : FromRoundBox(x, y, {b.x, b.y + 40, b.w, b.h - 40}, 6);
    };
    auto ring = [&](float thick, float lower, auto color, float soft) {
        s.Shape(b.Grown(thick + soft + 30), [&](float x, float y) { return away(x, y - lower) - thick; }, color, soft);
    };
    ring(34, 0, [](float, float, float) { return Hex(0xFFE7A0, 0.16f); }, 90);  // moonlight on the wall
    ring(26, 12, [&](float, float, float) { return Hex(0x120A30, 0.45f); }, 22);
    ring(
        28, 0,
        [&](float, float y, float out) {
            Color c = Mix(Lighter(p.top, 0.2f), p.bottom, Clamp01((y - b.y) / b.h));
            return Mix(c, p.lip, 0.55f * Ease(-6, 0, out) + 0.5f * (1 - Ease(-27, -20, out)));
        },
        1);
    ring(
        0, 0,
        [&](float x, float y, float out) {
            Color c = ViewThrough(WindowView::Night, (x - b.x) / b.w, (y - b.y) / b.h, b.w / b.h);
            return Mix(c, Hex(0x120A30), 0.5f * Ease(-16, 0, out));
        },
        1);
    const bool isRound = shape == Skylight::Round || shape == Skylight::Boarded;
    auto bars = [&](float x, float y) {
        float across = std::fabs(x - b.Center().x) - 6, level = std::fabs(y - b.y - b.h * (isRound ? 0.5f : 0.58f)) - 6;
        return std::max(std::min(across, level), away(x, y) - 2);
    };
    s.Shape(b, bars, [&](float, float y, float) { return Mix(Lighter(p.top, 0.15f), p.bottom, (y - b.y) / b.h); });

    if (shape == Skylight::Boarded) {
        const Palette& wood = Theme::Colors("driftwood");
        ring(0, 0, [&](float x, float y, float) { return Faint(wood.lip, 0.35f + 0.3f * grain(x / 60, y / 60)); }, 1);
        for (auto [left, right] : {std::pair(0.3f, 0.12f), {0.5f, 0.6f}, {0.72f, 0.92f}}) {
            Vector2 from = b.At({-0.09f, left}), to = b.At({1.09f, right}), half{0, 27};
            s.Polygon({from - half, to - half, to + half, from + half}, 3,
                      [&](float x, float y, float) { return Mix(wood.top, wood.bottom, grain(x / 90, y / 7)); });
            for (Vector2 nail : {from + (to - from) * 0.05f, from + (to - from) * 0.95f})
                s.Ellipse(about(nail.x, nail.y, 12, 12), wood.lip, Darker(wood.lip, 0.4f));
        }
    } else {
        Box sill{b.x + b.w * (isRound ? 0.2f : -0.06f), b.Max().y + 18, b.w * (isRound ? 0.6f : 1.12f), 24};
        s.Shadow(sill.Moved({0, 8}), 4, 6, Hex(0x120A30, 0.5f));
        s.RoundBox(sill, 8, Lighter(p.top, 0.25f), p.bottom);
    }
    return std::move(skin);
}
}  // namespace paint
