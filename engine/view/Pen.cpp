#include "engine/view/Pen.h"

#include <array>
#include <span>

#include "engine/view/Strokes.h"

namespace {
using Triangle = std::array<Vector2, 3>;  // in pixels

// To the nearest whole number; what is absurdly far away, or no number at all, ends at a limit.
int64_t nearest(double v, double limit) { return v > -limit ? std::llrint(std::min(v, limit)) : std::llrint(-limit); }
int whole(float pixels) { return static_cast<int>(nearest(std::floor(pixels + 0.5f), 1e6)); }
int64_t fixed(double v) { return nearest(v * Slope::One, 1e14); }

// The pixels whose middles lie between these points: edges that met still meet.
PixelBox around(std::span<const Vector2> points) {
    Vector2 min = points[0], max = min;
    for (Vector2 p : points) {
        min = {std::min(min.x, p.x), std::min(min.y, p.y)};
        max = {std::max(max.x, p.x), std::max(max.y, p.y)};
    }
    return {whole(min.x), whole(min.y), whole(max.x), whole(max.y)};
}

double twiceTheArea(const Triangle& t) {  // positive when it goes round clockwise
    Vector2 b = t[1] - t[0], c = t[2] - t[0];
    return static_cast<double>(b.x) * c.y - static_cast<double>(b.y) * c.x;
}

// Has these values at the corners, and is most exact where it is needed.
Slope through(const Triangle& t, std::array<double, 3> values, const PixelBox& needed) {
    Vector2 b = t[1] - t[0], c = t[2] - t[0];
    double toB = values[1] - values[0], toC = values[2] - values[0], area = twiceTheArea(t);
    double perX = (toB * c.y - toC * b.y) / area, perY = (toC * b.x - toB * c.x) / area;
    double there = values[0] + perX * (needed.left + 0.5 - t[0].x) + perY * (needed.top + 0.5 - t[0].y);
    Slope s{0, fixed(perX), fixed(perY)};
    s.first = fixed(there) - s.At(needed.left, needed.top);
    return s;
}

// Negative to the left of the way. A pixel right on it belongs to one side only, so that neighbours leave no seam.
Slope edge(Vector2 from, Vector2 to) {
    constexpr int64_t fine = 256;
    auto snap = [](float v) { return nearest(v * fine, 1e8); };
    int64_t x = snap(from.x), y = snap(from.y), dx = snap(to.x) - x, dy = snap(to.y) - y;
    bool owns = dy < 0 || (dy == 0 && dx > 0);
    return {dx * (fine / 2 - y) - dy * (fine / 2 - x) - (owns ? 0 : 1), -dy * fine, dx * fine};
}

void outline(Stroke& s, std::span<const Vector2> corners) {
    bool clockwise = twiceTheArea({corners[0], corners[1], corners[2]}) > 0;
    for (size_t i = 0; i < corners.size(); ++i) {
        Vector2 a = corners[i], b = corners[(i + 1) % corners.size()];
        s.edges[i] = clockwise ? edge(a, b) : edge(b, a);
    }
}

// `places`: of the corners in the texture, in its pixels from the upper left corner.
void layOn(Stroke& s, const Texture& t, const PixelBox& part, const Triangle& corners, const Triangle& places) {
    s.texture = &t;
    s.textureId = t.Id();
    s.part = part;
    s.u = through(corners, {places[0].x - 0.5, places[1].x - 0.5, places[2].x - 0.5}, s.area);
    s.v = through(corners, {places[0].y - 0.5, places[1].y - 0.5, places[2].y - 0.5}, s.area);
}

std::array<double, 4> channels(const Color& c) {  // as strokes have them
    float alpha = Clamp01(c.a) * 255;
    auto level = [](float v) { return std::floor(v + 0.5) + 0.5; };  // in its middle: far from the next one
    return {level(Clamp01(c.b) * alpha), level(Clamp01(c.g) * alpha), level(Clamp01(c.r) * alpha), level(alpha)};
}

// What of the stroke lies in the strip, which begins to be seen at `from` and is clear at `to`: columns, or rows.
Stroke faded(Stroke s, const PixelBox& strip, int from, int to, bool sideways) {
    s.area = s.area.Common(strip);
    s.hides = {};
    for (Slope& c : s.color) {
        int64_t full = c.At((s.area.left + s.area.right) / 2, (s.area.top + s.area.bottom) / 2),
                step = full / (to - from);
        c = {step / 2 - step * from, sideways ? step : 0, sideways ? 0 : step};
    }
    return s;
}
}  // namespace

// Where a box comes to lie, in pixels.
struct Pen::Quad {
    std::array<Vector2, 4> corners;  // the box's upper left one, upper right, lower right, lower left

    bool IsUpright() const {
        constexpr float even = 0.01f;
        return std::fabs(corners[1].y - corners[0].y) < even && std::fabs(corners[3].x - corners[0].x) < even;
    }
    // A picture of about its size is moved onto whole pixels, where it is sharp and needs no sums.
    void Snap(int width, int height) {
        Vector2 size{static_cast<float>(width), static_cast<float>(height)}, way = corners[2] - corners[0];
        if (!IsUpright() || std::fabs(std::fabs(way.x) - size.x) > 1 || std::fabs(std::fabs(way.y) - size.y) > 1)
            return;
        Vector2 from{static_cast<float>(whole(corners[0].x)), static_cast<float>(whole(corners[0].y))};
        Vector2 to = from + Vector2{std::copysign(size.x, way.x), std::copysign(size.y, way.y)};
        corners = {from, {to.x, from.y}, to, {from.x, to.y}};
    }
};

Vector2 Pen::toPixels(Vector2 world) const {
    return {(world.x - view_.x) * (pixels_.x / view_.w), (view_.y + view_.h - world.y) * (pixels_.y / view_.h)};
}

Pen::Quad Pen::quadOf(const Box& area) const {
    auto corner = [&](float x, float y) { return toPixels(at * Vector3(area.At({x, y}))); };
    return {{corner(0, 1), corner(1, 1), corner(1, 0), corner(0, 0)}};
}

bool Pen::IsNear(const Box& area) const { return at.Around(area).Overlaps(view_.Grown(view_.h)); }

bool Pen::begin(Stroke& s, const PixelBox& wanted) const {
    Box seen = clip.Common(view_);
    s.area = wanted.Common(around(std::array{toPixels(seen.Min()), toPixels(seen.Max())}));
    s.grey = std::lround(Clamp01(grey) * 256);
    s.glow = std::lround(Clamp01(glow) * 256);
    return !s.area.IsEmpty() && tint.a > 0;
}

void Pen::add(Stroke s) {
    auto inPixels = [this](const Box& b) { return around(std::array{toPixels(b.Min()), toPixels(b.Max())}); };
    const PixelBox all = inPixels(clip), full = inPixels(clear);
    auto fade = [&](const PixelBox& strip, int from, int to, bool sideways) {
        if (!s.area.Common(strip).IsEmpty()) onto_.Add(faded(s, strip, from, to, sideways));
    };
    fade({all.left, all.top, full.left, all.bottom}, all.left, full.left, true);
    fade({full.right, all.top, all.right, all.bottom}, all.right, full.right, true);
    fade({full.left, all.top, full.right, full.top}, all.top, full.top, false);
    fade({full.left, full.bottom, full.right, all.bottom}, all.bottom, full.bottom, false);
    s.area = s.area.Common(full);
    s.hides = s.hides.Common(full);
    if (!s.area.IsEmpty()) onto_.Add(s);
}

bool Pen::cover(Stroke& s, const Quad& q, const Color& c) const {
    bool upright = q.IsUpright();
    if (c.a <= 0 || !begin(s, around(q.corners))) return false;
    if (!upright) outline(s, q.corners);
    std::array<double, 4> color = channels(c * tint);
    for (size_t i = 0; i < color.size(); ++i) s.color[i].first = fixed(color[i]);
    if (upright && color[3] >= 255) s.hides = s.area;
    return true;
}

void Pen::Fill(const Box& area, Color c) {
    if (Stroke s; cover(s, quadOf(area), c)) add(s);
}

void Pen::Draw(const Texture& t, const Box& to, const Box& part, const Box& solid) {
    if (t.width == 1 && t.height == 1) return Fill(to, t.ColorAt({0, 0}));
    auto inTexture = [&](Vector2 uv) { return Vector2{uv.x * t.Size().x, (1 - uv.y) * t.Size().y}; };
    PixelBox from = around(std::array{inTexture(part.Min()), inTexture(part.Max())}).Common({0, 0, t.width, t.height});
    Quad q = quadOf(to);
    q.Snap(from.Width(), from.Height());
    Stroke s;
    if (from.IsEmpty() || !cover(s, q, {})) return;
    auto place = [](int x, int y) { return Vector2{static_cast<float>(x), static_cast<float>(y)}; };
    layOn(s, t, from, {q.corners[0], q.corners[1], q.corners[3]},
          {place(from.left, from.top), place(from.right, from.top), place(from.left, from.bottom)});
    if (!t.IsOpaque()) {
        auto onto = [&](Vector2 uv) {
            Vector2 p = inTexture(uv) - place(from.left, from.top), size = place(from.Width(), from.Height());
            return Box::Between(q.corners[0], q.corners[2]).At({p.x / size.x, p.y / size.y});
        };
        s.hides = solid.w > 0 ? s.hides.Common(around(std::array{onto(solid.Min()), onto(solid.Max())})) : PixelBox();
    }
    add(s);
}

void Pen::Mesh(const Texture* t, const List<Vertex>& corners, const List<int>& triangles) {
    if (t && t->Read().empty()) return;
    for (size_t first = 0; first + 2 < triangles.size(); first += 3) {
        Triangle onto, places;
        std::array<double, 4> colors[3];
        for (size_t i = 0; i < 3; ++i) {
            const Vertex& corner = corners[static_cast<size_t>(triangles[first + i])];
            onto[i] = toPixels(at * Vector3(corner.at));
            colors[i] = channels(corner.color * tint);
            if (t) places[i] = {corner.uv.x * t->Size().x, (1 - corner.uv.y) * t->Size().y};
        }
        PixelBox all = around(onto);
        Stroke s;
        if (!begin(s, {all.left - 1, all.top - 1, all.right + 1, all.bottom + 1})) continue;  // the edges decide
        outline(s, onto);
        for (size_t c = 0; c < 4; ++c) s.color[c] = through(onto, {colors[0][c], colors[1][c], colors[2][c]}, s.area);
        if (t) layOn(s, *t, {0, 0, t->width, t->height}, onto, places);
        add(s);
    }
}
