#include "game/palace/map/PalaceMapScroll.h"

#include "engine/motion/Tween.h"
#include "engine/scene/Template.h"
#include "game/palace/PalaceMapQueries.h"

namespace Palace {
TYPE_NAME(PalaceMapScroll, "PalaceMapScroll");
TYPE_NAME(PalaceMapGate, "PalaceMapGate");

List<Ref<PalaceMapNodeBinderObject>> PalaceMapScroll::ForeachNodeBinder() const {
    return object->GetBelow<PalaceMapNodeBinderObject>(true);
}

float PalaceMapScroll::CalcTargetDistanceToScreenCenter(const Ref<SceneObject>& target) const {
    const Matrix toContent = content->object->World().Inverse();
    return std::fabs((toContent * object->WorldPosition()).x - (toContent * target->WorldPosition()).x);
}

float PalaceMapScroll::CalcScrollSpeed(const Ref<SceneObject>& target, float time) const {
    return time > 0 ? CalcTargetDistanceToScreenCenter(target) / content->Size().x / time : 0;
}

void PalaceMapScroll::OpenGates(int palaceChapterId, bool withShow) {
    for (auto& gate : object->GetBelow<PalaceMapGate>(true)) {
        const NodeIndexKey firstLevel{gate->section, 1, -1, -1};
        gate->Show(PalaceMapQueries::NodeVisibleStatus(palaceChapterId, firstLevel) != EPalaceNodeVisibleStatus::Hide,
                   withShow);
    }
}

void PalaceMapGate::Show(bool isOpen, bool withShow) {
    const bool opensNow = isOpen && !open->ActiveItself();
    closed->SetActive(!isOpen);
    open->SetActive(isOpen);
    if (!opensNow || !withShow) return;
    object->scale = {0.9f, 1.1f, 1};
    Tween::Scale(object, 1, 0.5f).Ease(Ease::OutBack);
}
}  // namespace Palace
