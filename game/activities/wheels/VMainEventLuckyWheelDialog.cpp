#include "game/activities/wheels/VMainEventLuckyWheelDialog.h"

#include "game/activities/wheels/VLuckyWheelHelper.h"
#include "game/activities/wheels/VUserLuckyWheelData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainEventLuckyWheelDialog, "Main_Event_Lucky_Wheel_Dialog");

using Lucky = VLuckyWheelHelper;

std::string VMainEventLuckyWheelDialog::ActivityTag() const { return Lucky::ActivityTag; }

void VMainEventLuckyWheelDialog::Init() {
    Build([] { return Ptr<VWheelData>(&Lucky::LuckyWheelData().currentWheelData()); });
    Send(BiEvents::VGB_EnterWheel::Create(Wheel()->WheelCfg()->Id, Wheel()->CDLeftSecs()));
}

void VMainEventLuckyWheelDialog::Enabled() {
    Repeat(1, [this] { Tick(); });
}

static bool canBeTurned() {
    return Lucky::GetNextFreeCountdown() < 1 && Lucky::LuckyWheelData().currentWheelData().LeftFreeTimes() > 0;
}

void VMainEventLuckyWheelDialog::Tick() {
    if (!IsBuilt() || IsTurning()) return;
    RefreshButtons();
    if (_awaitClose && !canBeTurned()) CloseDialog();
}

void VMainEventLuckyWheelDialog::RefreshButtons() {
    spinButton->SetActive(canBeTurned());
    btnGray->SetActive(!canBeTurned());
    VLocalizeLabel::SetPlainText(buttonDescGrayText, GameUtils::DurationToHMS(Lucky::GetNextFreeCountdown()));
    VLocalizeLabel::SetText(txtRemainNum, "TID_CODE_LUCKY_WHEEL_NUM", Lucky::GetRemainWheelCount());
    goTextRoot->SetActive(Lucky::GetRemainWheelCount() > 0);
}

void VMainEventLuckyWheelDialog::OnClickSpin() {
    if (IsTurning() || !canBeTurned() || !WinOne(Price::FreeSpin)) return;
    const int wheelNo = Lucky::LuckyWheelData().wheelNo();
    Send(LuckyWheelEvent::CheckShouldUseNextWheel::Create({}));
    _hasNewWheel = Lucky::LuckyWheelData().wheelNo() != wheelNo;
    TurnTo(_wheelRewardIndexs[0]);
}

void VMainEventLuckyWheelDialog::EndOfShow() {
    if (Lucky::LuckyWheelData().usedUp()) return CloseDialog();
    RefreshSlots(std::exchange(_hasNewWheel, false));
    RefreshButtons();
    SetTurning(false);
}
