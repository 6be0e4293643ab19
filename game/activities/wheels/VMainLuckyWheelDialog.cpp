#include "game/activities/wheels/VMainLuckyWheelDialog.h"

#include "game/activities/wheels/VWheelData.h"
#include "game/ads/VRvType.h"
#include "game/runtime/GameUtils.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainLuckyWheelDialog, "Main_Lucky_Wheel_Dialog");

void VMainLuckyWheelDialog::Init(FindWheel findWheel, Callback<> closeCallback) {
    ClosedEvent += std::move(closeCallback);
    Build(std::move(findWheel));
    Send(GameEvents::VGA_PrepareRvForRvType::Create(VRvType::luckyWheel));
    Send(BiEvents::VGB_EnterWheel::Create(Wheel()->WheelCfg()->Id, Wheel()->CDLeftSecs()));
}

void VMainLuckyWheelDialog::Enabled() {
    Repeat(1, [this] {
        if (!IsBuilt() || IsTurning()) return;
        if (_isOver) return OnClose();
        RefreshButtons();
    });
}

// ---- its button ----

VMainLuckyWheelDialog::BtnState VMainLuckyWheelDialog::PresentState() const {
    if (Wheel()->LeftFreeTimes() > 0) return BtnState::Free;
    return Wheel()->CDLeftSecs() > 0 ? BtnState::LeftCd : BtnState::Video;
}

void VMainLuckyWheelDialog::RefreshButtons() {
    const BtnState before = std::exchange(_btnState, PresentState());
    if (before == BtnState::Node || before == _btnState) return ShowButton();
    PlayObjectAnimation(btnParentAnim, "A_Button_disappear", [this] {
        ShowButton();
        PlayObjectAnimation(btnParentAnim, "A_Button_appear");
    });
}

void VMainLuckyWheelDialog::ShowButton() {
    const BtnState state = PresentState();
    spinButton->SetActive(state != BtnState::LeftCd);
    btnGray->SetActive(state == BtnState::LeftCd);
    videoNormalIcon->SetActive(state == BtnState::Video);
    VLocalizeLabel::SetText(buttonDescText, state == BtnState::Free ? "TID_UI_FREE_SPIN" : "TID_UI_WATCH_SPIN");
    VLocalizeLabel::SetPlainText(buttonDescGrayText, GameUtils::DurationToHMS(Wheel()->CDLeftSecs()));
}

void VMainLuckyWheelDialog::OnClickSpin() {
    if (IsTurning() || !CanWin()) return;
    switch (PresentState()) {
        case BtnState::Free: return Spin(Price::FreeSpin);
        case BtnState::Video: return WatchVideo();
        default: return;
    }
}

void VMainLuckyWheelDialog::WatchVideo() {
    if (!GameUtils::CheckRvAvailable(VRvType::luckyWheel)) return GameUtils::Prompt("TID_CODE_VIDEO_LOAD_FAIL");
    SetTurning(true);
    VRvExtra extra;
    extra.rewarded = own([this](bool watched) {
        if (watched) return Spin(Price::Video);
        if (!gone()) SetTurning(false);
    });
    Send(GameEvents::VGA_TryShowRv::Create(VRvType::luckyWheel, extra));
}

// Also when the dialog has been closed behind the video: he has watched it.
void VMainLuckyWheelDialog::Spin(Price price) {
    if (!WinOne(price) || gone()) return;
    TurnTo(_wheelRewardIndexs[0]);
}

// Nothing is left to win after the furniture.
void VMainLuckyWheelDialog::EndOfShow() {
    if (_wheelRewardIndexs.Contains(VWheelUtils::MAIN)) return CloseDialog();
    RefreshSlots(false);
    RefreshButtons();
    SetTurning(false);
}
