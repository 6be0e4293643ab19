/*
 * Gathers the lines of a frame in one shared renderer, which draws them as a single mesh.
 * Rectangles and points are broken up into lines and end in DrawLine. Lines last for one frame, so
 * Frame draws the kept marks anew each time.
 */
#include "game/debug/VDebugDraw.h"

#include "engine/scene/Template.h"
#include "engine/view/Pen.h"
#include "engine/view/Renderer.h"
#include "game/runtime/Singleton.h"

TYPE_NAME(VDebugDraw, "VDebugDraw");

// The lines that anybody has drawn in this frame.
class DebugLines : public Singleton<DebugLines, Renderer> {
public:
    void Add(const Vector3& from, const Vector3& to, const Color& lineColor) {
        // The exchange stores the current frame and returns the one before. In frame 7 the first
        // line finds 6 and clears the list; the second finds 7 and is added to the first.
        if (std::exchange(_frame, Clock::frame) != Clock::frame) _lines.clear();
        _lines.push_back({from, to, lineColor});
    }

private:
    struct Line {
        Vector2 from, to;
        Color color;
    };

    void Wake() override {
        sortingLayer = SortingLayer::UI;
        order = 10000;
    }

    void Draw(Pen& pen) override {
        // If nobody has added a line in this frame, the list still holds those of an earlier one.
        if (_frame != Clock::frame) return;
        List<Vertex> corners;
        List<int> triangles;
        for (const Line& line : _lines) {
            const Vector2 way = line.to - line.from;
            const Vector2 side = Vector2{-way.y, way.x} * (1 / std::max(way.Length(), 1e-6f));
            const int first = corners.Count();
            for (Vector2 at : {line.from + side, line.from - side, line.to + side, line.to - side})
                corners.push_back({at, {}, line.color});
            // The two triangles share the edge from corner 1 to corner 2. A second line starts at
            // first = 4 and uses corners 4 to 7.
            triangles.insert(triangles.end(), {first, first + 1, first + 2, first + 1, first + 3, first + 2});
        }
        pen.Mesh(nullptr, corners, triangles);
    }

    List<Line> _lines;
    int64_t _frame = -1;
};

void VDebugDraw::DrawLine(const Vector3& from, const Vector3& to, const Color& color) {
    DebugLines::Instance()->Add(from, to, color);
}

static void drawLines(const List<Vector3>& corners, std::initializer_list<std::pair<int, int>> lines,
                      const Color& color) {
    for (auto [from, to] : lines)
        VDebugDraw::DrawLine(corners[static_cast<size_t>(from)], corners[static_cast<size_t>(to)], color);
}

void VDebugDraw::DrawRectangle(const Box& rectangle, const Color& color) {
    const Vector2 low = rectangle.Min(), high = rectangle.Max();
    const List<Vector3> corners{{low.x, low.y, 0}, {high.x, low.y, 0}, {high.x, high.y, 0}, {low.x, high.y, 0}};
    drawLines(corners, {{0, 1}, {1, 2}, {2, 3}, {3, 0}}, color);
}

// A cross in a square that stands on its tip.
void VDebugDraw::DrawPoint(const Vector3& p, const Color& color, float size) {
    // In the order top, right, bottom, left: the pairs 0-2 and 1-3 make the cross, the other four
    // the square.
    const List<Vector3> tips{
        {p.x, p.y + size, p.z}, {p.x + size, p.y, p.z}, {p.x, p.y - size, p.z}, {p.x - size, p.y, p.z}};
    drawLines(tips, {{0, 2}, {1, 3}, {0, 1}, {1, 2}, {2, 3}, {3, 0}}, color);
}

void VDebugDraw::Frame() {
    for (auto& marked : _rectColors) DrawRectangle(marked.rect, marked.color);
    for (auto& marked : _pointColors) DrawPoint(marked.point, marked.color, marked.size);
}
