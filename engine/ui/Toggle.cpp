/*
 * Switches a toggle and, in a group, turns off the others that are on before it reports itself.
 */
#include "engine/ui/Toggle.h"

#include "engine/scene/Template.h"

TYPE_NAME(Toggle, "Toggle");
TYPE_NAME(ToggleGroup, "ToggleGroup");

void Toggle::Set(bool on) {
    if (on == isOn) return;
    Ref<ToggleGroup> group = object->GetAbove<ToggleGroup>();
    // In a group a click cannot turn off what is on; another must go on.
    if (!on && group) return;
    isOn = on;
    if (group)
        for (auto& other : group->object->GetBelow<Toggle>(true))
            if (other && other.get() != this && other->isOn && other->object->GetAbove<ToggleGroup>() == group) {
                other->isOn = false;
                other->onValueChanged(false);
            }
    onValueChanged(on);
}
