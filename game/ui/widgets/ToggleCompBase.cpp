/*
 * Passes the state of a toggle to OnToggle, once at waking and then at each change.
 */
#include "game/ui/widgets/ToggleCompBase.h"

void ToggleCompBase::Wake() {
    _toggle = object->Get<Toggle>();
    Listen(_toggle->onValueChanged, [this](bool isOn) { OnToggle(isOn); });
    OnToggle(_toggle->isOn);
}
