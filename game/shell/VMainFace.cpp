#include "game/shell/VMainFace.h"

#include "game/level/VEraseManager.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainFace, "Main_Face");

void VMainFace::Wake() {
    _gem = Currencys()[PositionOf(FaceElementTypes::Currency_Gem)];
    if (_gem) _gemOriginLocalPosition = _gem->object->position;
}

void VMainFace::Play(FaceElementTypes kinds, bool visible, bool isOnlyPopup) {
    for (auto& element : GetAnimationObjects(kinds)) {
        // The gems return to their place also when somebody has moved them since.
        if (element == _gem) element->updateOriginLocalPosition(_gemOriginLocalPosition);
        if (isOnlyPopup && !VMatch3::VEraseManager::IsInM3())
            TakeOverFromHome(*element, visible);
        else
            Slide(*element, visible);
    }
}

void VMainFace::Slide(VMainDialogUiElement& element, bool visible) {
    if (visible) {
        element.SwitchOn();
        element.PlayAnimation(ElementsHideAnimation1);
    } else {
        element.SwitchOffAfterSlide();
    }
    element.actImmediately(!visible);
    element.actVisually(visible);
}

// The counter stands where the home screen's own did. The clips are about its plus button, which goes under a popup.
void VMainFace::TakeOverFromHome(VMainDialogUiElement& element, bool visible) {
    Ref<VGameDialogBase> home = VUIManager::FindDialogByName("Main_Dialog");
    const bool isHomeShown = !home || home->object->ActiveItself();
    if (visible) {
        element.SwitchOn();
        element.actImmediately(true);
        element.PlayAnimation(isHomeShown ? ElementsHideAnimation : ElementsHideAnimation1);
        return;
    }
    if (isHomeShown)
        element.SwitchOffAfterSlide();
    else
        element.object->SetActive(false);
    element.PlayAnimation(ElementsShowAnimation);
}
