// Marks rectangles and points of the world, in front of all else. Put it on any object while you look for a fault:
//
//   object->GetOrAdd<VDebugDraw>()->AddRectColor(board, {1, 0, 0, 1});       until it is cleared
//   VDebugDraw::DrawPoint(where, {0, 1, 0, 1}, 20);                          for this frame
#pragma once
#include "game/runtime/VBehaviourBase.h"

class VDebugDraw : public VelSDK::VBehaviourBase {
public:
    void AddRectColor(const Box& rect, const Color& color) { _rectColors.push_back({rect, color}); }
    void AddPointColor(const Vector3& point, const Color& color, float size) {
        _pointColors.push_back({point, color, size});
    }
    void ClearRectColors() { _rectColors.clear(); }
    void ClearPointColors() { _pointColors.clear(); }
    void ClearAll() {
        ClearRectColors();
        ClearPointColors();
    }

    static void DrawLine(const Vector3& from, const Vector3& to, const Color& color);
    static void DrawRectangle(const Box& rectangle, const Color& color);
    static void DrawPoint(const Vector3& position, const Color& color, float size);

private:
    struct RectColor {
        Box rect;
        Color color;
    };
    struct PointColor {
        Vector3 point;
        Color color;
        float size;
    };
    void Frame() override;
    List<RectColor> _rectColors;
    List<PointColor> _pointColors;
};
