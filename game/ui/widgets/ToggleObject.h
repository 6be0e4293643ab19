#pragma once
#include "game/ui/widgets/ToggleCompBase.h"

// Its target is there while the toggle is on. No screen has one yet.
class ToggleObject : public ToggleCompBase {
    void OnToggle(bool isOn) override;
};
