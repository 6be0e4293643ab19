// How long the palace's season is still announced, or, in its last days, still runs.
#pragma once
#include "engine/ui/Text.h"
#include "game/runtime/VComponentBase.h"

class VPalaceCountDown : public VComponentBase {
private:
    void Start() override { UpdateCountdown(); }
    void Enabled() override {
        Repeat(1, [this] { UpdateCountdown(); });
    }
    void UpdateCountdown();

    PROP(bool, isSpecial) = true;  // days with their hours
    NODE(SceneObject, timeNode);
    NODE(Text, txtTime);
};
