/*
 * Checks in each frame whether the only touch has just begun, or the mouse when the number of
 * touches is not one.
 */
#include "game/ui/touch/ScreenToucher.h"

#include "engine/host/Input.h"
#include "engine/view/Screen.h"

TYPE_NAME(ScreenToucher, "ScreenToucher");

void ScreenToucher::Frame() {
    Ptr<const Touch> touch = Input::touches.size() == 1 ? &Input::touches[0] : Input::Mouse();
    if (!touch || touch->phase != TouchPhase::Began) return;
    if (IgnoreSelf && !object->GetOrAdd<Rect>()->WorldArea().Contains(Screen::ToWorld(touch->position))) return;
    OnTouch();
}
