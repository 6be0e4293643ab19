// Opens the stories of the palace again, once the player has seen some.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPalaceStoryReviewButton : public VComponentBase {
public:
    CLICK(OnClick);

private:
    void Start() override;
};
