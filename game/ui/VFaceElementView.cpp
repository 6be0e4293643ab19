#include "game/ui/VFaceElementView.h"

#include "game/runtime/VTimerManager.h"

TYPE_NAME(VFaceElementView, "VFaceElementView");

void VFaceElementView::On(GameEvents::PlayFaceElementAnimationWhenUIOpen& e) {
    if (!e.needMainDialogAction) return;
    EndReturn();
    for (auto& shownByTheOverlay : GetAnimationObjects(e.exceptType)) shownByTheOverlay->object->SetActive(false);
    PlayHideAnimations(GetAnimationObjectsExcept(e.exceptType));
}

void VFaceElementView::On(GameEvents::PlayFaceElementAnimationWhenUIClose& e) {
    if (!e.needMainDialogAction) return;
    PlayShowAnimations(GetAnimationObjectsExcept(e.exceptType));
    EndReturn();
    _returning = GetAnimationObjects(e.exceptType);
    _return = Delay(VMainDialogUiElement::RETURN_TIME, [this] { EndReturn(); });
}

// Early when the next popup comes: sliding in and out later on would not switch them on again.
void VFaceElementView::EndReturn() {
    _return.Stop();
    for (auto& element : std::exchange(_returning, {}))
        if (element) element->object->SetActive(true);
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
