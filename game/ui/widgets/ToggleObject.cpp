/*
 * Shows its target while the toggle is on, or while it is off if reversed.
 */
#include "game/ui/widgets/ToggleObject.h"

TYPE_NAME(ToggleObject, "ToggleObject");

void ToggleObject::OnToggle(bool isOn) { Target->SetActive(isOn != IsReverse); }
