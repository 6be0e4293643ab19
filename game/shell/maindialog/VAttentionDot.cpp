#include "game/shell/maindialog/VAttentionDot.h"

#include "engine/scene/SceneObject.h"

TYPE_NAME(VAttentionDot, "VAttentionDot");

static bool isOnIn(const Ref<SceneObject>& list, Ref<SceneObject> node) {
    for (; node && node != list; node = node->Parent())
        if (!node->ActiveItself()) return false;
    return true;
}

bool VAttentionDot::AnyBelow(const Ref<SceneObject>& list) {
    return std::ranges::any_of(list->GetBelow<VAttentionDot>(true),
                               [&](const Ref<VAttentionDot>& dot) { return isOnIn(list, dot->object); });
}
