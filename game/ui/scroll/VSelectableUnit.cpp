/*
 * Passes a click to the named method, if one is set, and then to the callback.
 */
#include "game/ui/scroll/VSelectableUnit.h"

TYPE_NAME(VSelectableUnit, "VSelectableUnit");

void VSelectableUnit::OnPointerClick(const Pointer&) {
    if (!onClick.empty()) object->CallUp(onClick);
    clickCallback();
}
