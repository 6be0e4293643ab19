#include "game/ui/VFaceElementView.h"

#include "game/runtime/VTimerManager.h"

TYPE_NAME(VFaceElementView, "VFaceElementView");

constexpr double slideTime = 0.403;

void VFaceElementView::On(GameEvents::PlayFaceElementAnimationWhenUIOpen& e) {
    if (!e.needMainDialogAction) return;
    _return.Stop();
    for (auto& shownByTheOverlay : GetAnimationObjects(e.exceptType)) shownByTheOverlay->object->SetActive(false);
    PlayAnimations(GetAnimationObjectsExcept(e.exceptType), false);
}

void VFaceElementView::On(GameEvents::PlayFaceElementAnimationWhenUIClose& e) {
    if (!e.needMainDialogAction) return;
    PlayAnimations(GetAnimationObjectsExcept(e.exceptType), true);
    _return = Delay(slideTime, [this, kinds = e.exceptType] {
        for (auto& element : GetAnimationObjects(kinds)) element->object->SetActive(true);
    });
}

void VFaceElementView::PlayAnimations(const Elements& elements, bool visible) {
    for (auto& element : elements)
        if (element) element->actVisually(visible);
}

void VFaceElementView::PlayElementAnimationImmediately(const Elements& elements, bool visible) {
    for (auto& element : elements)
        if (element) element->actImmediately(visible);
}

void VFaceElementView::PlayAllElementAnimationExcept(bool visible, float finishDelayTime, Callback<> finishCallBack,
                                                     FaceElementTypes eleTypes) {
    PlayAnimations(GetAnimationObjectsExcept(eleTypes), visible);
    VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(finishDelayTime, loose([finishCallBack] {
                                                                 finishCallBack();
                                                                 return true;
                                                             }));
}
