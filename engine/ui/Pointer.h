#pragma once
#include "engine/scene/SceneObject.h"

// A finger on the interface, from the moment it comes down.
struct Pointer {
    int id = 0;
    Vector2 start, at;         // in the world
    Ref<SceneObject> touched;  // what it came down on
};

// Interfaces of components that react to fingers. A press goes to the nearest one at or above what was touched, a drag
// to the nearest that wants drags; when those are two, the beginning drag takes the press away.
class PressHandler {
public:
    virtual ~PressHandler() = default;
    virtual void OnPointerDown(const Pointer&) {}
    virtual void OnPointerUp(const Pointer&) {}
    virtual void OnPointerClick(const Pointer&) {}  // came up on it as well
};
class DragHandler {
public:
    virtual ~DragHandler() = default;
    virtual void OnBeginDrag(const Pointer&) {}
    virtual void OnDrag(const Pointer&) {}
    virtual void OnEndDrag(const Pointer&) {}
    virtual void OnScroll(const Pointer&, float /*wheel*/) {}
};

// Has a say in what touches hit: the graphics on its object and below.
class RaycastFilter {
public:
    virtual ~RaycastFilter() = default;
    virtual bool IsRaycastLocationValid(Vector2 screenPoint) const = 0;
};

namespace engine {
void followFingers();  // once a frame, after Input
}  // namespace engine
