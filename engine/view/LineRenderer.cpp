#include "engine/view/LineRenderer.h"

#include "engine/view/Pen.h"

// Solid in the middle, soft at both edges.
static const Texture& plain() {
    static const Texture t(1, 8, {0x00FFFFFF, 0x80FFFFFF, ~0u, ~0u, ~0u, ~0u, 0x80FFFFFF, 0x00FFFFFF});
    return t;
}

void LineRenderer::Draw(Pen& pen) {
    if (points.size() < 2) return;
    if (worldSpace) pen.at = {};
    List<Vertex> corners;
    List<int> triangles;
    float length = 0, total = 0;
    size_t n = points.size(), last = loop ? n : n - 1;
    for (size_t i = 0; i < last; ++i) total += (points[(i + 1) % n] - points[i]).Length();
    for (size_t i = 0; i <= last; ++i) {
        Vector2 at = points[i % n], before = i > 0 || loop ? Vector2(points[(i + n - 1) % n]) : at;
        Vector2 after = i < last || loop ? Vector2(points[(i + 1) % n]) : at;
        if (i > 0) length += (at - before).Length();
        Vector2 way = after - before;
        Vector2 side = Vector2{-way.y, way.x} * (width / 2 / std::max(way.Length(), 1e-6f));
        float part = total > 0 ? length / total : 0, u = texture ? length / width : 0;
        auto mix = [&](float a, float b) { return a + (b - a) * part; };
        Color c{mix(startColor.r, endColor.r), mix(startColor.g, endColor.g), mix(startColor.b, endColor.b),
                mix(startColor.a, endColor.a)};
        corners.push_back({at + side, {u, 1}, c});
        corners.push_back({at - side, {u, 0}, c});
        int k = static_cast<int>(i) * 2;
        if (i < last) triangles.insert(triangles.end(), {k, k + 1, k + 2, k + 1, k + 3, k + 2});
    }
    pen.Mesh(texture ? texture.get() : &plain(), corners, triangles);
}
