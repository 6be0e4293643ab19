// Opens the stories of the palace again. It is there once the player has won a level of the main line.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPalaceStoryReviewButton : public VComponentBase {
public:
    CLICK(OnClick);

private:
    void Start() override;
};
