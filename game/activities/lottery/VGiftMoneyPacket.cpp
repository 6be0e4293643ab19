#include "game/activities/lottery/VGiftMoneyPacket.h"

#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/UIMaterialModifier.h"

TYPE_NAME(VGiftMoneyPacket, "VGiftMoneyPacket");

void VGiftMoneyPacket::Show(int day, bool isOpen, bool isMissed) {
    VLocalizeLabel::SetText(txtDay, "TID_CODE_7DAYS_DAY", day + 1);
    goOpenGiftMoney->SetActive(isOpen);
    goCloseGiftMoney->SetActive(!isOpen);
    object->Get<Button>()->interactable = !isOpen;
    goCloseGiftMoney->GetOrAdd<UIMaterialModifier>()->SetGrayScale(isMissed ? 1 : 0);
    HideTip();
}

void VGiftMoneyPacket::ShowTip(const std::string& textId) {
    constexpr double seconds = 2;
    goGiftMoneyTip->SetActive(!goGiftMoneyTip->ActiveItself());
    VLocalizeLabel::SetText(txtNoticeTip, textId);
    _tipEnds = Clock::time + seconds;
}

void VGiftMoneyPacket::Frame() {
    if (goGiftMoneyTip->ActiveItself() && Clock::time >= _tipEnds) HideTip();
}
