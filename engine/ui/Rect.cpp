/*
 * Turns anchors, pivot, size and position into boxes and back. A size depends on the parent's area
 * when the two anchors differ, and the question then climbs until an object with one-point
 * anchors, one without a rectangle, or the screen answers. Nothing is kept between calls, so a
 * changed parent counts at once.
 */
#include "engine/ui/Rect.h"

#include "engine/scene/Template.h"
#include "engine/view/Screen.h"

TYPE_NAME(Rect, "Rect");

namespace engine {
Rect* rectOf(const SceneObject& o) {
    for (Component* c : o.Components())
        if (&c->Type() == &typeOf<Rect>()) return static_cast<Rect*>(c);
    return nullptr;
}
Vector3 anchor(const SceneObject& o) {
    Rect* r = rectOf(o);
    if (!r) return {};
    Box parent = Rect::AreaOf(o.Parent().get());
    Vector2 min = parent.At(r->anchorMin), max = parent.At(r->anchorMax);
    return Box::Between(min, max).At(r->pivot) + r->place;
}
}  // namespace engine

Box Rect::AreaOf(const SceneObject* o) {
    if (!o) return Screen::world;
    Rect* r = engine::rectOf(*o);
    return r ? r->Area() : Box();
}

Vector2 Rect::Size() const {
    if (anchorMin == anchorMax) return size;
    Box parent = AreaOf(object->Parent().get());
    return size + parent.At(anchorMax) - parent.At(anchorMin);
}

Box Rect::Area() const {
    Vector2 s = Size();
    return {-s.x * pivot.x, -s.y * pivot.y, s.x, s.y};
}
Box Rect::WorldArea() const { return object->World().Around(Area()); }

Vector2 Rect::OffsetMin() const { return Vector2(object->position) - Vector2{size.x * pivot.x, size.y * pivot.y}; }

void Rect::SetOffsets(Vector2 min, Vector2 max) {
    size = max - min;
    Vector2 at = Box::Between(min, max).At(pivot);
    object->position.x = at.x;
    object->position.y = at.y;
}

void Rect::Fill(float inset) {
    SetAnchors({0, 0}, {1, 1});
    // Fill(10) makes the size (-20, -20): Size() adds it to a parent 400 wide and gets 380.
    SetOffsets({inset, inset}, {-inset, -inset});
}

void Rect::SetInset(Edge edge, float inset, float length) {
    bool across = edge == Left || edge == Right, far = edge == Right || edge == Top;
    auto axis = [across](Vector2& v) -> float& { return across ? v.x : v.y; };
    axis(anchorMin) = axis(anchorMax) = far;
    axis(size) = length;
    // With a length of 100, a pivot of 0.5 and an inset of 10, this is 60 at the near edge and -60
    // at the far one.
    float at = far ? -inset - length * (1 - axis(pivot)) : inset + length * axis(pivot);
    (across ? object->position.x : object->position.y) = at;
}
