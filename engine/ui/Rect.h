#pragma once
#include "engine/scene/SceneObject.h"

// Gives its object a rectangle. The anchors are points of the parent's rectangle, (0, 0) its lower left corner. The
// object's position counts from there to the pivot, so {0, 0} stays in place however large the parent is.
class Rect final : public Component {
public:
    enum Edge { Left, Right, Top, Bottom };

    PROP(Vector2, anchorMin) = { .5f, .5f };
    PROP(Vector2, anchorMax) = { .5f, .5f };
    PROP(Vector2, pivot) = { .5f, .5f };
    PROP(Vector2, size) = { 100, 100 };  // beyond what lies between the anchors: all of it when they are one point
    PROP(Vector2, place);                // from the anchors, by a LayoutGroup; the position counts from there

    Vector2 Size() const;
    void SetSize(Vector2 s) { size += s - Size(); }
    Box Area() const;       // in the object's own space
    Box WorldArea() const;  // upright, around all of it

    // How far its corners lie from the anchors.
    Vector2 OffsetMin() const;
    Vector2 OffsetMax() const { return OffsetMin() + size; }
    void SetOffsets(Vector2 min, Vector2 max);
    void SetAnchors(Vector2 min, Vector2 max) {
        anchorMin = min;
        anchorMax = max;
    }
    void Fill(float inset = 0);                           // all of the parent
    void SetInset(Edge edge, float inset, float length);  // hangs on one edge of the parent

    static Box AreaOf(const SceneObject* o);  // a point when the object has no rectangle; of none: the screen
};

namespace engine {
Rect* rectOf(const SceneObject& o);    // without a search through all base classes: drawing asks for every node
Vector3 anchor(const SceneObject& o);  // where its position counts from, in the parent's space
}  // namespace engine
