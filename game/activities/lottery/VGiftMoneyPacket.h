// The red packet of one day of the lottery.
#pragma once
#include "game/runtime/VComponentBase.h"

class VGiftMoneyPacket : public VComponentBase {
public:
    void Show(int day, bool isOpen, bool isMissed);
    void ShowTip(const std::string& textId);  // for a moment; once more hides it
    void HideTip() { goGiftMoneyTip->SetActive(false); }
    CLICK(OnClick) { clicked(); }
    Callback<> clicked;

private:
    void Frame() override;

    NODE(SceneObject, goCloseGiftMoney, goOpenGiftMoney, goGiftMoneyTip);
    NODE(Text, txtDay, txtNoticeTip);
    double _tipEnds = 0;
};
