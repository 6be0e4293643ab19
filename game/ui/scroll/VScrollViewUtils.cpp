/*
 * Turns a target point into a position for the content and writes it. ScrollTo ends in the virtual
 * SetContentPosition, so a derived class can change how the content gets there.
 */
#include "game/ui/scroll/VScrollViewUtils.h"

TYPE_NAME(common::ui::VScrollViewUtils, "VScrollViewUtils");

namespace common::ui {
void VScrollViewUtils::ScrollTo(Vector3 targetContentPosition) {
    const Ref<SceneObject> content = Content()->object;
    Vector2 delta = targetContentPosition - (engine::anchor(*content) + content->position);
    SetContentPosition(Scroll->OffsetToCover(Scroll->ViewRect()->Area(), Content()->Area().Moved(delta)));
}

void VScrollViewUtils::SetContentPosition(Vector3 position) {
    const Ref<SceneObject> content = Content()->object;
    Vector3 to = position - engine::anchor(*content);
    // An axis that the view does not scroll keeps its place.
    if (!Scroll->horizontal) to.x = content->position.x;
    if (!Scroll->vertical) to.y = content->position.y;
    content->position = to;
}
}  // namespace common::ui
