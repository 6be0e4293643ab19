/*
 * Multiplies alpha and can only clear the two flags, so no group switches them back on.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/scene/Template.h"

TYPE_NAME(CanvasGroup, "CanvasGroup");

void CanvasGroup::Change(Surroundings& s) const {
    s.alpha *= alpha;
    s.interactable &= interactable;
    s.touchable &= blocksRaycasts;
}
