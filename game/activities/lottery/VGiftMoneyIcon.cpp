#include "game/activities/lottery/VGiftMoneyIcon.h"

#include "game/activities/lottery/VGiftMoneyDialog.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/activities/lottery/VLotteryHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VGiftMoneyIcon, "VGiftMoneyIcon");
static const HomeButton giftMoneyIcon("Button-gift-money", HomeColumn::Right, 70, "gift_money");

using Lottery = VLotteryHelper;

void VGiftMoneyIcon::Start() {
    VEventButton::Start();
    Listen<GameEvents::LotteryState>([this](auto&) { UpdateUI(); });
}

std::string VGiftMoneyIcon::ActivityTag() const { return Lottery::activityTag; }

bool VGiftMoneyIcon::ShouldShowButton() const {
    auto row = Lottery::EventEntry();
    if (!VGameRuntime::HasLoggedIn() || !row || VUserData::Current()->GetLevel() < row->Level) return false;
    return Lottery::IsActivityPrenoticing() || Lottery::IsActivityOpening() || Lottery::ShouldPreserveGiftMoneyIcon();
}

int VGiftMoneyIcon::GetCountDown() const {
    if (Lottery::IsActivityPrenoticing()) return Lottery::ActivityPrenoticingCountdown();
    if (Lottery::IsActivityOpening()) return Lottery::ActivityOpenCountdown();
    return std::max(0, Lottery::ActivityClearingCountdown());
}

void VGiftMoneyIcon::UpdateCountDownUI() {
    if (!ShouldShowButton()) return object->SetActive(false);
    VEventButton::UpdateCountDownUI();
    if (Lottery::IsActivityCleared()) VLocalizeLabel::SetText(TxtTime, "TID_GIFT_MONEY_RESULT");
    goPreNotice->SetActive(Lottery::IsActivityPrenoticing());
    const bool isPacketDue = Lottery::IsActivityOpening() && Lottery::LotteryData().IsDrawDue();
    goRedDot->SetActive(isPacketDue || Lottery::IsActivityCleared());
}

void VGiftMoneyIcon::OnClick() {
    if (Lottery::IsActivityPrenoticing())
        Lottery::ShowPreNoticeDialog();
    else if (Lottery::IsActivityCleared())
        ShowResult();
    else
        Lottery::ShowEventDialog();
}

void VGiftMoneyIcon::ShowResult() {
    Lottery::FindFinalResult(true, loose([](bool isKnown, bool isLucky) {
        if (!isKnown) return GameUtils::Prompt("TID_UI_GIFT_MONEY_NO_INTERNET");
        Lottery::ShowEventDialogWithFinalResult(isLucky);
    }));
}
