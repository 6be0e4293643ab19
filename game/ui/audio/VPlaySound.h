// Gives the button or toggle beside it a sound of its own; those without one just click.
#pragma once
#include "game/ui/UiTypes.h"

class VPlaySound : public Component {
public:
    PROP(ButtonSound, type) = ButtonSound::Button;  // None: it is silent
    void PlaySound() { Play(type); }

    static void OnTap(const Ref<Component>& control);  // the click of the others

private:
    static void Play(ButtonSound sound);
    void Wake() override;
};
