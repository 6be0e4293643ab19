// What the painters of rooms, gardens and furniture share.
#pragma once
#include <string>
#include <utility>

#include "engine/core/Number.h"
#include "engine/view/Screen.h"
#include "engine/view/Theme.h"
#include "engine/view/paint/Skins.h"
#include "engine/view/paint/Strips.h"

namespace paint {
constexpr float roomWidth = Screen::leastWidth, roomHeight = Screen::leastHeight;
constexpr float farLeft = -320, farRight = roomWidth + 320;  // a little beyond the longest screen
constexpr float floorTop = 742, floorHeight = roomHeight - floorTop;
constexpr float horizon = 330;  // of the lines that run away from the eye, where they would meet
constexpr Color wallShade = Hex(0x2F6F74), floorShade = Hex(0x4A1F18);

inline float scatter(float a, float b) {  // 0 to 1, always the same for the same whole numbers
    unsigned h = static_cast<unsigned>(static_cast<int>(a)) * 374761393u +
                 static_cast<unsigned>(static_cast<int>(b)) * 668265263u;
    h = (h ^ h >> 13) * 1274126177u;
    return static_cast<float>((h ^ h >> 16) & 0xFFFF) / 0xFFFF;
}
inline float grain(float x, float y) {  // scatter, but smooth between the whole numbers
    float left = std::floor(x), top = std::floor(y), across = Ease(0, 1, x - left), down = Ease(0, 1, y - top);
    return Mix(Mix(scatter(left, top), scatter(left + 1, top), across),
               Mix(scatter(left, top + 1), scatter(left + 1, top + 1), across), down);
}
inline float repeated(float x, float period) { return x - period * std::floor(x / period); }

// A point of the picture as it lies on the ground: 400 pixels below the horizon, a unit sideways is a pixel.
struct FloorPoint {
    FloorPoint(float x, float y) : near(y - horizon), sideways((x - roomWidth / 2) / near * 400), deep(90000 / near) {}
    float ToJointAcross(float period) const { return toJoint(sideways, period) * near / 400; }  // in pixels
    float ToJointAlong(float period, float shift = 0) const { return toJoint(deep + shift, period) * near / deep; }
    static float toJoint(float at, float period) { return period / 2 - std::fabs(repeated(at, period) - period / 2); }
    float near, sideways, deep;
};

constexpr int largestSample = 400;
// A piece of a wall or floor in a white frame, for the panel that offers it. colorAt(x, y) counts pixels of the whole.
template <class ColorAt> Skin sample(int w, int h, const Box& piece, ColorAt colorAt) {
    Sheet s(w, h);
    s.RoundBox(s.Area().Grown(-1), 22, White);
    s.RoundBox(s.Area().Grown(-6), 18, [&](float x, float y, float) {
        Vector2 at = piece.At({x / s.Area().w, y / s.Area().h});
        return colorAt(at.x, at.y);
    });
    return {std::move(s)};
}

// The colour of each pixel of a wall or floor, as if it covered the whole screen.
using Pattern = Color (*)(float x, float y, const Palette& p);
inline Skin sample(int w, int h, const Box& piece, Pattern colorAt, const Palette& p) {
    return sample(w, h, piece, [&](float x, float y) { return colorAt(x, y, p); });
}
constexpr Box pieceOfFloor{760, 790, 400, 280};

// What fills the screen above or below the edge of the floor: paint(strip) as in Strips.h. On a longer screen both go
// on at their sides, and on a higher one the wall above and the floor below.
template <class Paint> Skin partInStrips(int w, int h, bool isWall, Paint paint) {
    const auto [sides, end] = BeyondUsualScreen(isWall);
    const double scale = w / static_cast<double>(roomWidth);
    Skin skin{.margin = RoundToInt(sides * scale), .above = RoundToInt(end * scale / 2)};
    skin.raised = isWall ? skin.above : -skin.above;
    const Extent own{static_cast<int>(roomWidth) + 2 * sides, static_cast<int>(isWall ? floorTop : floorHeight) + end};
    skin.texture = InStrips(own, {w + 2 * skin.margin, h + 2 * skin.above}, paint, {sides, isWall ? end : 0});
    return skin;
}
template <class Paint> Skin wallInStrips(int w, int h, Paint paint) { return partInStrips(w, h, true, paint); }
template <class Paint> Skin floorInStrips(int w, int h, Paint paint) { return partInStrips(w, h, false, paint); }

// White boards that run to the same point as those of the floor. Only higher screens show it.
inline Color ceiling(float x, float y) {
    constexpr float boardWidth = 62;
    FloorPoint at(x, 2 * horizon - y);
    const float board = std::floor(at.sideways / boardWidth), toSide = at.ToJointAcross(boardWidth);
    Color c = Mix(Hex(0xFFFAF0), Hex(0xF0E4D4), 0.2f + 0.5f * scatter(board, 11));
    c = Mix(c, White, 0.6f * (Ease(1.5f, 3, toSide) - Ease(3, 7, toSide)));
    c = Mix(c, Hex(0xBFA58C), 0.75f * (1 - Ease(0.6f, 2.4f, toSide)));
    return Mix(c, Hex(0x6B4A3C), 0.34f * (1 - Ease(0, 130, -y)));
}

// A sheet with room around the piece, and the piece's box on it.
inline std::pair<Skin, Box> sheetFor(int w, int h, int margin) {
    auto m = static_cast<float>(margin);
    return {Skin{Sheet(w + 2 * margin, h + 2 * margin), margin, margin},
            Box{m, m, static_cast<float>(w), static_cast<float>(h)}};
}
inline Box about(float x, float y, float w, float h) { return {x - w / 2, y - h / 2, w, h}; }
}  // namespace paint
