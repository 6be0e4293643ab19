// The event's button on the home screen, while it runs.
#pragma once
#include "game/runtime/VComponentBase.h"

class VTotalRechargeIcon : public VComponentBase {
    CLICK(OnClick);
    void Start() override;
    void InitStatus();
    void UpdateCountdown();

    NODE(Text, txtTime);
    NODE(Image, imgIcon);
    NODE(SceneObject, goClaimable);
};
