#include "game/shell/maindialog/VMainDialogUiElement.h"

#include "engine/data/Codec.h"
#include "engine/motion/Tween.h"
#include "engine/view/Screen.h"

TYPE_NAME(VMainDialogUiElement, "VMainDialogUiElement");

template <> const engine::Codec& engine::codec<VScreenSide>() { return byName<VScreenSide>(); }

static Vector3 towards(VScreenSide side) {
    switch (side) {
        case VScreenSide::top: return {0, 1};
        case VScreenSide::bottom: return {0, -1};
        case VScreenSide::left: return {-1, 0};
        case VScreenSide::right: return {1, 0};
    }
    return {};
}

// One that starts inactive is moved with the others before it wakes.
Vector3 VMainDialogUiElement::originalLocalPosition() {
    if (!m_originalLocalPosition) AssignHelper();
    return *m_originalLocalPosition;
}

Vector3 VMainDialogUiElement::targetLocalPosition() {
    const float notch = (Screen::width - Screen::safeArea.w) / 2;  // it would still be seen there
    return originalLocalPosition() + towards(uiPosition) * (POSITION_DELTA + notch);
}

void VMainDialogUiElement::actImmediately(bool visible) {
    Tween::KillOn(object);
    object->position = visible ? originalLocalPosition() : targetLocalPosition();
    m_moved = !visible;
}

void VMainDialogUiElement::actVisually(bool visible) {
    m_moved = !visible;
    const std::string& clip = visible ? visibleAnimationName : invisibleAnimationName;
    if (!clip.empty() && PlayObjectAnimation(object, clip)) return;
    Tween::KillOn(object);
    if (visible)
        Tween::Move(object, originalLocalPosition(), DURATION).Ease(Ease::OutCubic);
    else
        Tween::Move(object, targetLocalPosition(), DURATION).Ease(Ease::InCubic);
}

void VMainDialogUiElement::SwitchOn() {
    _switchOff.Stop();
    object->SetActive(true);
}

void VMainDialogUiElement::SwitchOffAfterSlide() {
    _switchOff.Stop();
    if (!object->Active()) return object->SetActive(false);  // covered: no delay would run
    _switchOff = Delay(DURATION, [this] { object->SetActive(false); });
}

void VMainDialogUiElement::Removed() { Tween::KillOn(this); }
