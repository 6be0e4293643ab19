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

double twiceTheArea(const Triangle& triangle) {  // positive when it goes round clockwise
    Vector2 sideB = triangle[1] - triangle[0], sideC = triangle[2] - triangle[0];
    return static_cast<double>(sideB.x) * sideC.y - static_cast<double>(sideB.y) * sideC.x;
}

// Has these values at the corners, and is most exact where it is needed.
Slope through(const Triangle& triangle, std::array<double, 3> values, const PixelBox& needed) {
    Vector2 sideB = triangle[1] - triangle[0], sideC = triangle[2] - triangle[0];
    double toB = values[1] - values[0], toC = values[2] - values[0], area = twiceTheArea(triangle);
    double perX = (toB * sideC.y - toC * sideB.y) / area, perY = (toC * sideB.x - toB * sideC.x) / area;
    double there = values[0] + perX * (needed.left + 0.5 - triangle[0].x) + perY * (needed.top + 0.5 - triangle[0].y);
    Slope slope{0, fixed(perX), fixed(perY)};
    slope.first = fixed(there) - slope.At(needed.left, needed.top);
    return slope;
}

// Negative to the left of the way. A pixel right on it belongs to one side only, so that neighbours leave no seam.
Slope edge(Vector2 from, Vector2 to) {
    constexpr int64_t fine = 256;
    auto snap = [](float v) { return nearest(v * fine, 1e8); };
    int64_t x = snap(from.x), y = snap(from.y), dx = snap(to.x) - x, dy = snap(to.y) - y;
    bool owns = dy < 0 || (dy == 0 && dx > 0);
    return {dx * (fine / 2 - y) - dy * (fine / 2 - x) - (owns ? 0 : 1), -dy * fine, dx * fine};
}

void outline(Stroke& stroke, std::span<const Vector2> corners) {
    bool clockwise = twiceTheArea({corners[0], corners[1], corners[2]}) > 0;
    for (size_t i = 0; i < corners.size(); ++i) {
        Vector2 from = corners[i], to = corners[(i + 1) % corners.size()];
        stroke.edges[i] = clockwise ? edge(from, to) : edge(to, from);
    }
}

// `places`: of the corners in the texture, in its pixels from the upper left corner.
void layOn(Stroke& stroke, const Texture& texture, const PixelBox& part, const Triangle& corners,
           const Triangle& places) {
    stroke.texture = &texture;
    stroke.textureId = texture.Id();
    stroke.part = part;
    stroke.u = through(corners, {places[0].x - 0.5, places[1].x - 0.5, places[2].x - 0.5}, stroke.area);
    stroke.v = through(corners, {places[0].y - 0.5, places[1].y - 0.5, places[2].y - 0.5}, stroke.area);
}

std::array<double, 4> channels(const Color& color) {  // as strokes have them
    float alpha = Clamp01(color.a) * 255;
    auto level = [](float v) { return std::floor(v + 0.5) + 0.5; };  // in its middle: far from the next one
    return {level(Clamp01(color.b) * alpha), level(Clamp01(color.g) * alpha), level(Clamp01(color.r) * alpha),
            level(alpha)};
}

// What of the stroke lies in the strip, which begins to be seen at `from` and is clear at `to`: columns, or rows.
Stroke faded(Stroke stroke, const PixelBox& strip, int from, int to, bool sideways) {
    stroke.area = stroke.area.Common(strip);
    stroke.hides = {};
    for (Slope& color : stroke.color) {
        int64_t full = color.At((stroke.area.left + stroke.area.right) / 2, (stroke.area.top + stroke.area.bottom) / 2),
                step = full / (to - from);
        color = {step / 2 - step * from, sideways ? step : 0, sideways ? 0 : step};
    }
    return stroke;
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

bool Pen::begin(Stroke& stroke, const PixelBox& wanted) const {
    Box seen = clip.Common(view_);
    stroke.area = wanted.Common(around(std::array{toPixels(seen.Min()), toPixels(seen.Max())}));
    stroke.grey = std::lround(Clamp01(grey) * 256);
    stroke.glow = std::lround(Clamp01(glow) * 256);
    return !stroke.area.IsEmpty() && tint.a > 0;
}

void Pen::add(Stroke stroke) {
    auto inPixels = [this](const Box& box) { return around(std::array{toPixels(box.Min()), toPixels(box.Max())}); };
    const PixelBox all = inPixels(clip), full = inPixels(clear);
    auto fade = [&](const PixelBox& strip, int from, int to, bool sideways) {
        if (!stroke.area.Common(strip).IsEmpty()) onto_.Add(faded(stroke, strip, from, to, sideways));
    };
    fade({all.left, all.top, full.left, all.bottom}, all.left, full.left, true);
    fade({full.right, all.top, all.right, all.bottom}, all.right, full.right, true);
    fade({full.left, all.top, full.right, full.top}, all.top, full.top, false);
    fade({full.left, full.bottom, full.right, all.bottom}, all.bottom, full.bottom, false);
    stroke.area = stroke.area.Common(full);
    stroke.hides = stroke.hides.Common(full);
    if (!stroke.area.IsEmpty()) onto_.Add(stroke);
}

bool Pen::cover(Stroke& stroke, const Quad& quad, const Color& fill) const {
    bool upright = quad.IsUpright();
    if (fill.a <= 0 || !begin(stroke, around(quad.corners))) return false;
    if (!upright) outline(stroke, quad.corners);
    std::array<double, 4> color = channels(fill * tint);
    for (size_t i = 0; i < color.size(); ++i) stroke.color[i].first = fixed(color[i]);
    if (upright && color[3] >= 255) stroke.hides = stroke.area;
    return true;
}

void Pen::Fill(const Box& area, Color color) {
    if (Stroke stroke; cover(stroke, quadOf(area), color)) add(stroke);
}

void Pen::Draw(const Texture& texture, const Box& to, const Box& part, const Box& solid) {
    if (texture.width == 1 && texture.height == 1) return Fill(to, texture.ColorAt({0, 0}));
    auto inTexture = [&](Vector2 uv) { return Vector2{uv.x * texture.Size().x, (1 - uv.y) * texture.Size().y}; };
    PixelBox from =
        around(std::array{inTexture(part.Min()), inTexture(part.Max())}).Common({0, 0, texture.width, texture.height});
    Quad quad = quadOf(to);
    quad.Snap(from.Width(), from.Height());
    Stroke stroke;
    if (from.IsEmpty() || !cover(stroke, quad, {})) return;
    auto place = [](int x, int y) { return Vector2{static_cast<float>(x), static_cast<float>(y)}; };
    layOn(stroke, texture, from, {quad.corners[0], quad.corners[1], quad.corners[3]},
          {place(from.left, from.top), place(from.right, from.top), place(from.left, from.bottom)});
    if (!texture.IsOpaque()) {
        auto onto = [&](Vector2 uv) {
            Vector2 p = inTexture(uv) - place(from.left, from.top), size = place(from.Width(), from.Height());
            return Box::Between(quad.corners[0], quad.corners[2]).At({p.x / size.x, p.y / size.y});
        };
        stroke.hides =
            solid.w > 0 ? stroke.hides.Common(around(std::array{onto(solid.Min()), onto(solid.Max())})) : PixelBox();
    }
    add(stroke);
}

void Pen::Mesh(const Texture* texture, const List<Vertex>& corners, const List<int>& triangles) {
    if (texture && texture->Read().empty()) return;
    for (size_t first = 0; first + 2 < triangles.size(); first += 3) {
        Triangle onto, places;
        std::array<double, 4> colors[3];
        for (size_t i = 0; i < 3; ++i) {
            const Vertex& corner = corners[static_cast<size_t>(triangles[first + i])];
            onto[i] = toPixels(at * Vector3(corner.at));
            colors[i] = channels(corner.color * tint);
            if (texture) places[i] = {corner.uv.x * texture->Size().x, (1 - corner.uv.y) * texture->Size().y};
        }
        PixelBox all = around(onto);
        Stroke stroke;
        if (!begin(stroke, {all.left - 1, all.top - 1, all.right + 1, all.bottom + 1})) continue;  // the edges decide
        outline(stroke, onto);
        for (size_t channel = 0; channel < 4; ++channel)
            stroke.color[channel] =
                through(onto, {colors[0][channel], colors[1][channel], colors[2][channel]}, stroke.area);
        if (texture) layOn(stroke, *texture, {0, 0, texture->width, texture->height}, onto, places);
        add(stroke);
    }
}
