// A sheet to paint on, for the files of this folder. Places count pixels from the upper left corner.
#pragma once
#include <algorithm>
#include <cmath>
#include <functional>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Vector.h"
#include "engine/view/Texture.h"

namespace paint {
constexpr Color Hex(unsigned rgb, float alpha = 1) {
    return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
            static_cast<float>(rgb & 255) / 255, alpha};
}
constexpr Color White = Hex(0xFFFFFF);
std::optional<Color> ParseColor(std::string_view text);  // "#FF655D", "#FF655D80", "#F65" or "#F658"
Color ColorOf(std::string_view text);                    // raises an error when it is none of these

inline float Mix(float a, float b, float t) { return a + (b - a) * t; }
inline Color Mix(const Color& a, const Color& b, float t) {
    return {Mix(a.r, b.r, t), Mix(a.g, b.g, t), Mix(a.b, b.b, t), Mix(a.a, b.a, t)};
}
inline float Ease(float from, float to, float x) {  // 0 before, 1 behind, smooth between
    x = Clamp01((x - from) / (to - from));
    return x * x * (3 - 2 * x);
}
inline Color Lighter(const Color& c, float t) { return Mix(c, {1, 1, 1, c.a}, t); }
inline Color Darker(const Color& c, float t) { return Mix(c, {0.18f, 0.05f, 0.12f, c.a}, t); }
inline Color Faint(const Color& c, float alpha) { return c.WithAlpha(c.a * alpha); }
inline float Inside(float away) { return Clamp01(0.5f - away); }  // how much of a pixel, so far outside a shape's edge

// How far a point lies outside a shape; inside it is negative.
inline float FromRoundBox(float x, float y, const Box& b, float radius) {
    radius = std::min(radius, std::min(b.w, b.h) / 2);
    float dx = std::fabs(x - b.x - b.w / 2) - b.w / 2 + radius, dy = std::fabs(y - b.y - b.h / 2) - b.h / 2 + radius;
    float ox = std::max(dx, 0.f), oy = std::max(dy, 0.f);
    return std::min(std::max(dx, dy), 0.f) + std::sqrt(ox * ox + oy * oy) - radius;
}
float FromEllipse(float x, float y, const Box& b);
float FromLine(float x, float y, Vector2 a, Vector2 b);
float FromPolygon(float x, float y, const std::vector<Vector2>& corners);

class Sheet {
public:
    Sheet() = default;
    Sheet(int w, int h) : Sheet(w, h, 0, h) {}
    Sheet(int w, int h, int top, int bottom)  // a strip: see Strips.h
        : w(w),
          h(h),
          top(top),
          bottom(bottom),
          pixels(static_cast<size_t>(w) * static_cast<size_t>(bottom - top), Color{0, 0, 0, 0}) {}
    explicit Sheet(const Texture& t);

    int w = 0, h = 0;
    int top = 0, bottom = 0;                          // the rows that it has; what is painted elsewhere is left out
    int left = 0, above = 0;                          // the whole picture's corner; below 0 where it was moved
    std::vector<Color, OnPixelMemory<Color>> pixels;  // multiplied by their alpha

    Color& At(int x, int y) {
        return pixels[static_cast<size_t>(y - top) * static_cast<size_t>(w) + static_cast<size_t>(x - left)];
    }
    const Color& At(int x, int y) const { return const_cast<Sheet*>(this)->At(x, y); }
    Box Area() const {
        return {static_cast<float>(left), static_cast<float>(above), static_cast<float>(w), static_cast<float>(h)};
    }
    void Move(int right, int down) {  // changes what its pixels are called, and none of them
        left += right;
        above += down;
        top += down;
        bottom += down;
    }

    void Put(int x, int y, const Color& c, float cover = 1) {
        float a = c.a * cover, rest = 1 - a;
        Color& p = At(x, y);
        p = {p.r * rest + c.r * a, p.g * rest + c.g * a, p.b * rest + c.b * a, p.a * rest + a};
    }
    // away(x, y): how far outside; color(x, y, away). `soft` pixels of the edge are partly covered.
    template <class Away, class Paint> void Shape(const Box& around, Away away, Paint color, float soft = 1) {
        Each(around.Grown(soft), [&](int x, int y, float px, float py) {
            float d = away(px, py), cover = Clamp01(0.5f - d / soft);
            if (cover > 0) Put(x, y, color(px, py, d), cover);
        });
    }
    template <class F> void Each(const Box& area, F f) {  // f(x, y, middle x, middle y)
        const int from = std::max(left, static_cast<int>(std::floor(area.x))),
                  to = std::min(left + w, static_cast<int>(std::ceil(area.x + area.w)));
        const int first = std::max(top, static_cast<int>(std::floor(area.y))),
                  end = std::min(bottom, static_cast<int>(std::ceil(area.y + area.h)));
        for (int y = first; y < end; ++y)
            for (int x = from; x < to; ++x) f(x, y, static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
    }
    template <class Paint> void RoundBox(const Box& b, float radius, Paint color) {
        Shape(b, [=](float x, float y) { return FromRoundBox(x, y, b, radius); }, color);
    }
    void RoundBox(const Box& b, float radius, const Color& top, const Color& bottom);
    void RoundBox(const Box& b, float radius, const Color& c) { RoundBox(b, radius, c, c); }
    void Ellipse(const Box& b, const Color& top, const Color& bottom);
    template <class Paint> void Polygon(const std::vector<Vector2>& corners, float round, Paint color, float soft = 1) {
        Box b = Around(corners).Grown(round);
        Shape(b, [&](float x, float y) { return FromPolygon(x, y, corners) - round; }, color, soft);
    }
    void Line(Vector2 a, Vector2 b, float thick, const Color& c);
    void Shadow(const Box& b, float radius, float blur, const Color& c);  // of a rounded box
    void Glow(const Box& b, const Color& c, float power = 1.6f);          // an ellipse that fades out
    void Draw(const Sheet& s, int right, int down, float alpha = 1);

    Sheet Resized(int width, int height) const&;
    Sheet Resized(int width, int height) && {  // not copied when it fits
        return width == w && height == h ? std::move(*this) : std::as_const(*this).Resized(width, height);
    }
    // Without a sheet of either size: rows(first, count) gives some rows of the old one, w x h, from the top down.
    using Rows = std::function<const Color*(int first, int count)>;
    static constexpr int RowsAtOnce = 16;
    static Shared<Texture> Resized(int w, int h, const Rows& rows, int width, int height);
    static Shared<Texture> Resized(const Texture& t, int width, int height);
    Sheet Blurred(float sigma) const;
    // The soft shadow of a sheet, so much further down, on one that is larger by a margin on each side.
    static Sheet ShadowOf(const Sheet& s, int margin, int drop, const Color& c, float sigma);
    Sheet Turned(float degrees) const;  // about the middle, clockwise
    Sheet Mirrored() const;
    Sheet Widened(int width) const;                      // repeats the middle column
    Shared<Texture> ToTexture(int width = 0) const;      // widened to that
    void CopyTo(Texture::Pixels& all, int width) const;  // its rows, into a picture so wide
    static Box Around(const std::vector<Vector2>& corners);
};
}  // namespace paint
