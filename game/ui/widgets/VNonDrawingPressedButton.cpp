/*
 * Acts after the base Button has handled the press. A callback that is set replaces the clip and
 * does not join it.
 */
#include "game/ui/widgets/VNonDrawingPressedButton.h"

TYPE_NAME(VNonDrawingPressedButton, "VNonDrawingPressedButton");

void VNonDrawingPressedButton::OnPointerDown(const Pointer& pointer) {
    Button::OnPointerDown(pointer);
    if (pressedCallback)
        pressedCallback();
    else if (auto animation = object->Get<Animation>())
        animation->Play("button_press");
}
