#include "engine/view/LineRenderer.h"

#include "engine/scene/Template.h"
#include "engine/view/Pen.h"
#include "engine/view/paint/Sheet.h"

TYPE_NAME(LineRenderer, "LineRenderer");

namespace {
const Texture& plain() {  // solid in the middle, soft at both edges
    static const Texture t(1, 8, {0x00FFFFFF, 0x80FFFFFF, ~0u, ~0u, ~0u, ~0u, 0x80FFFFFF, 0x00FFFFFF});
    return t;
}

Vector2 leftOf(Vector2 way) { return Vector2{-way.y, way.x} * (1 / std::max(way.Length(), 1e-6f)); }

// Where the line turns, or ends.
struct Joint {
    Vector2 at;
    Vector2 side;  // from there to the left edge
    float along;   // from the line's beginning

    Joint Towards(const Joint& next, float to, float width) const {  // on the straight way there
        Vector2 way = next.at - at;
        return {at + way * ((to - along) / (next.along - along)), leftOf(way) * (width / 2), to};
    }
};

List<Joint> jointsOf(const List<Vector3>& points, bool loop, float width) {
    List<Joint> joints;
    size_t n = points.size(), last = loop ? n : n - 1;
    float along = 0;
    for (size_t i = 0; i <= last; ++i) {
        Vector2 at = points[i % n];
        Vector2 in = i > 0 || loop ? at - points[(i + n - 1) % n] : Vector2();
        Vector2 out = i < last || loop ? Vector2(points[(i + 1) % n]) - at : Vector2();
        if (i > 0) along += in.Length();
        // Both legs keep their width up to the corner, unless that is so sharp that it would become a spike.
        Vector2 both = leftOf(in) + leftOf(out);
        bool turns = in != Vector2() && out != Vector2();
        float reach = turns ? 2 / std::max(both.Length() * both.Length(), 0.5f) : 1;
        joints.push_back({at, both * (reach * width / 2), along});
    }
    return joints;
}
}  // namespace

void LineRenderer::Draw(Pen& pen) {
    if (points.size() < 2 || width <= 0) return;
    if (worldSpace) pen.at = {};
    List<Joint> joints = jointsOf(points, loop, width);
    constexpr float mostRepeats = 2000;
    float length = joints.back().along, repeat = texture ? std::max(width, length / mostRepeats) : length;

    List<Vertex> corners;
    List<int> triangles;
    auto piece = [&](const Joint& from, const Joint& to, float start) {  // within the repeat that starts there
        int k = corners.Count();
        triangles.insert(triangles.end(), {k, k + 1, k + 2, k + 1, k + 3, k + 2});
        for (const Joint& j : {from, to}) {
            Color c = paint::Mix(startColor, endColor, j.along / length);
            corners.push_back({j.at + j.side, {(j.along - start) / repeat, 1}, c});
            corners.push_back({j.at - j.side, {(j.along - start) / repeat, 0}, c});
        }
    };
    Joint from = joints[0];
    float start = 0;
    for (const Joint& next : joints) {
        for (; start + repeat < next.along; start += repeat) {
            Joint cut = from.along < start + repeat ? from.Towards(next, start + repeat, width) : from;
            piece(std::exchange(from, cut), cut, start);
        }
        if (next.along > from.along) piece(from, next, start);
        from = next;
    }
    pen.Mesh(texture ? texture.get() : &plain(), corners, triangles);
}
