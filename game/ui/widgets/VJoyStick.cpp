/*
 * Dragging first moves the stick and then signals the axis, so listeners hear the new value. The
 * end signals the last axis before the stick goes back to its origin.
 */
#include "game/ui/widgets/VJoyStick.h"

TYPE_NAME(VJoyStick, "VJoyStick");

void VJoyStick::OnBeginDrag(const Pointer& pointer) {
    Follow(pointer);
    OnJoyStickTouchBegin(TouchedAxis());
}

void VJoyStick::OnDrag(const Pointer& pointer) {
    Follow(pointer);
    OnJoyStickTouchMove(TouchedAxis());
}

void VJoyStick::OnEndDrag(const Pointer&) {
    OnJoyStickTouchEnd(TouchedAxis());
    // A listener may have removed the stick, and then its object must not be touched.
    if (gone()) return;
    object->position = originPosition;
    touchedAxis = {};
}

void VJoyStick::Follow(const Pointer& pointer) {
    object->SetWorldPosition(pointer.at);
    touchedAxis = Vector2(object->position) - originPosition;
    // With a radius of 50, a finger at (60, 80) from the origin is 100 away: the stick stops at
    // (30, 40), and the axis reads (0.6, 0.8).
    if (float length = touchedAxis.Length(); length > JoyStickRadius)
        touchedAxis = touchedAxis * (JoyStickRadius / length);
    object->position = originPosition + touchedAxis;
}
