/*
 * Lets howToClose handle a click, or else switches the target off.
 */
#include "game/ui/widgets/ClickHideTarget.h"

TYPE_NAME(ClickHideTarget, "ClickHideTarget");

void ClickHideTarget::OnPointerClick(const Pointer&) {
    if (howToClose)
        howToClose(this);
    else if (auto target = Target())
        target->SetActive(false);
}
