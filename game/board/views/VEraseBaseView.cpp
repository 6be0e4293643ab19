/*
 * Fades an object through a CanvasGroup that is added at the first SetAlpha; until then Alpha
 * answers 1.
 */
#include "game/board/views/VEraseBaseView.h"

#include "engine/ui/CanvasGroup.h"

namespace VMatch3 {
TYPE_NAME(VEraseBaseView, "VEraseBaseView");

void VEraseBaseView::SetAlpha(float alpha) {
    // From here up the object is drawn fully solid: 0.99 becomes 1.
    constexpr float solid = 0.98f;
    if (!_group) _group = object->GetOrAdd<CanvasGroup>();
    _group->alpha = alpha >= solid ? 1 : alpha;
}

float VEraseBaseView::Alpha() const { return _group ? _group->alpha : 1; }
}  // namespace VMatch3
