// On the home screen while the piggy bank is open: what is in it, and its time.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPiggyBankButton : public VComponentBase {
    static constexpr const char* AnimIdle = "UI_main_beginnerpack_idle_2";
    CLICK(OnClickButton);
    void Start() override;
    void Enabled() override { UpdateAmount(); }
    void UpdateUi();
    void UpdateAmount();
    void UpdateCountDownUi();

    NODE(Image, iconImage);
    NODE(Text, countDownText, currencyNum);
    NODE(SceneObject, countdownRoot, animRoot, particleSystem);
};
