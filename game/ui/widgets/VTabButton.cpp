/*
 * Swaps the two looks, so that one of On and Off is active and the other is not.
 */
#include "game/ui/widgets/VTabButton.h"

TYPE_NAME(VTabButton, "VTabButton");

void VTabButton::ShowSelected(bool selected) {
    On->SetActive(selected);
    Off->object->SetActive(!selected);
}
