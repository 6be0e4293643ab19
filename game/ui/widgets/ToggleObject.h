#pragma once
#include "game/ui/widgets/ToggleCompBase.h"

// Its target is there while the toggle is on.
class ToggleObject : public ToggleCompBase {
    void OnToggle(bool isOn) override;
};
