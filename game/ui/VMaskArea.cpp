#include "game/ui/VMaskArea.h"

#include "engine/view/Screen.h"

TYPE_NAME(VMaskArea, "VMaskArea");

bool VMaskArea::IsRaycastLocationValid(Vector2 screenPoint) const {
    if (!maskArea) return true;
    Vector2 point = maskArea->object->World().Inverse() * Vector3(Screen::ToWorld(screenPoint));
    return !maskArea->Area().Contains(point);
}
