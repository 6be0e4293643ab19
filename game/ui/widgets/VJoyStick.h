// A stick that follows the finger as far as its radius. Axes run from -1 to 1. No screen has one yet.
#pragma once
#include "engine/ui/Pointer.h"
#include "game/runtime/VComponentBase.h"

class VJoyStick : public VComponentBase, public DragHandler {
public:
    PROP(float, JoyStickRadius) = 50;
    Signal<Vector2> OnJoyStickTouchBegin, OnJoyStickTouchMove, OnJoyStickTouchEnd;
    Vector2 TouchedAxis() const { return {touchedAxis.x / JoyStickRadius, touchedAxis.y / JoyStickRadius}; }

private:
    void Start() override { originPosition = object->position; }
    void OnBeginDrag(const Pointer& pointer) override;
    void OnDrag(const Pointer& pointer) override;
    void OnEndDrag(const Pointer& pointer) override;
    void Follow(const Pointer& pointer);

    Vector2 originPosition;
    Vector2 touchedAxis;  // from the originPosition to the stick
};
