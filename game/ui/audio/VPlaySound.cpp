/*
 * Plays the clicks of buttons and toggles. A component beside a control listens to it from Wake on
 * and plays its own type, while OnTap serves the controls that have no such component. Both end in
 * Play, where the value of the enum is the id of the audio row.
 */
#include "game/ui/audio/VPlaySound.h"

#include "game/ui/audio/VAudioManager.h"

TYPE_NAME(VPlaySound, "VPlaySound");

void VPlaySound::Wake() {
    if (auto button = object->Get<Button>())
        Listen(button->onClick, [this] { PlaySound(); });
    else if (auto toggle = object->Get<Toggle>())
        Listen(toggle->onValueChanged, [this](bool) { PlaySound(); });
}

void VPlaySound::OnTap(const Ref<Component>& control) {
    // A control with its own component is left out, or it would sound twice.
    if (control->object->Get<VPlaySound>() || !engine::surroundingsOf(*control->object).interactable) return;
    if (auto button = control.as<Button>(); button && button->interactable) Play(ButtonSound::Button);
    if (auto toggle = control.as<Toggle>(); toggle && toggle->interactable) Play(ButtonSound::Switch);
}

void VPlaySound::Play(ButtonSound sound) {
    if (sound != ButtonSound::None) VAudioManager::Instance()->PlayAudio(static_cast<int>(sound));
}
