/*
 * Gives its target OnScale or OffScale by the toggle's state, swapped if reversed.
 */
#include "game/ui/widgets/ToggleScale.h"

TYPE_NAME(ToggleScale, "ToggleScale");

void ToggleScale::OnToggle(bool isOn) { Target->scale = isOn != IsReverse ? OnScale : OffScale; }
