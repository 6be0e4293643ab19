#include "game/shell/maindialog/VRightContainerButton.h"

#include "game/shell/maindialog/VAttentionDot.h"
#include "game/shell/maindialog/VMainDialogUiElement.h"
#include "game/ui/touch/TouchedElsewhere.h"

TYPE_NAME(VRightContainerButton, "VRightContainerButton");

void VRightContainerButton::Start() {
    Container->SetActive(false);
    Repeat(0.5, [this] { waitsInside->SetActive(VAttentionDot::AnyBelow(Container)); });
    Listen<GameEvents::CheckRightContainerButton>([this](auto&) { OnCheck(); });
}

void VRightContainerButton::Frame() {
    if (_isOpen && (TouchedElsewhere(RightRayCaster) || isSlidingOut())) UpdateStatus();
}

// The panel is wider than the way that its column goes: a part of it would be seen behind dialogs.
bool VRightContainerButton::isSlidingOut() const {
    const auto column = object->GetAbove<VMainDialogUiElement>();
    return column && column->moved();
}

// No clip goes on without it, and nobody could close the panel.
void VRightContainerButton::Disabled() {
    _isOpen = false;
    if (Container) Container->SetActive(false);
}

void VRightContainerButton::OnCheck() {
    if (_isOpen) UpdateStatus();
}

void VRightContainerButton::UpdateStatus() {
    _isOpen = !_isOpen;
    if (_isOpen) {
        Container->SetActive(true);
        PlayObjectAnimation(Container, "A_scale_appear_alpha");
    } else {
        PlayObjectAnimation(Container, "A_scale_disappear_alpha", [this] { Container->SetActive(_isOpen); });
    }
}
