#include "game/activities/lottery/VGiftMoneyDialog.h"

#include "game/account/VChannelInfo.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/ads/VRvType.h"
#include "game/events/Ask.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VGiftMoneyDialog, "Main_Event_Gift_Money_Dialog");

using Lottery = VLotteryHelper;

// On the last day, with its packet opened and no video left, he can only wait for the draw at the end.
bool VGiftMoneyDialog::HasNothingLeft() const {
    const int today = Lottery::ActivityDayIndex();
    const bool isLastDay = today == goGiftMoneyRoot.Count() - 1;
    if (!isLastDay || !Lottery::LotteryData().HasClaimedFreeRewardForDay(today)) return false;
    return !VChannelInfo::HaveAds() || Ask<GameEvents::VGA_GetRvInfo, VRvInfo>(VRvType::giftMoney).remainingCount < 1;
}

void VGiftMoneyDialog::Init() {
    const VLotteryData& record = Lottery::LotteryData();
    goNoResult->SetActive(true);
    goCheckResult->SetActive(false);
    ShowTimes();
    if (record.FinalId->empty())
        VLocalizeLabel::SetText(txtFinalId, "TID_CODE_MY_LOTTERY_ID_UNGET");
    else
        VLocalizeLabel::SetText(txtFinalId, "TID_CODE_MY_LOTTERY_ID", *record.FinalId);
    ShowPackets();
}

void VGiftMoneyDialog::ShowTimes() {
    if (goCheckResult->ActiveItself()) return;
    const bool isOpen = Lottery::IsActivityOpening() && !HasNothingLeft();
    goOngoing->SetActive(isOpen);
    goEnd->SetActive(!isOpen);
    VLocalizeLabel::SetText(txtOngoingTime, "TID_CODE_GIFT_MONEY_TIME",
                            GameUtils::DurationToHMSOrDayUnified(std::max(0, Lottery::ActivityOpenCountdown())));
    VLocalizeLabel::SetText(txtEndTime, "TID_CODE_LOTTERY_DRAW_TIME",
                            GameUtils::DurationToHMSOrDayUnified(std::max(0, Lottery::ActivityClearingCountdown())));
}

void VGiftMoneyDialog::ShowPackets() {
    for (int day = 0; day < goGiftMoneyRoot.Count(); ++day) {
        const bool isOpen = Lottery::LotteryData().HasClaimedFreeRewardForDay(day);
        goGiftMoneyRoot[day]->Show(day, isOpen, !isOpen && day < Lottery::ActivityDayIndex());
        goGiftMoneyRoot[day]->clicked = own([this, day] { OnClickGiftMoney(day); });
    }
}

// The draw at the end may be held while he looks: then the server is asked until it knows who has won.
void VGiftMoneyDialog::AwaitResult() {
    constexpr double between = 10;
    if (goCheckResult->ActiveItself() || !Lottery::IsActivityCleared() || Clock::time < _nextQuestion) return;
    _nextQuestion = Clock::time + between;
    Lottery::FindFinalResult(false, own([this](bool isKnown, bool isLucky) {
        if (isKnown && !gone()) SetFinalResult(isLucky);
    }));
}

void VGiftMoneyDialog::SetFinalResult(bool isLucky) {
    _hasWon = isLucky;
    goEnd->SetActive(false);
    goNoResult->SetActive(false);
    goCheckResult->SetActive(true);
}

void VGiftMoneyDialog::OnClickHelp() {
    VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Event_Gift_Money_Help_Dialog");
}

// ---- today's packet ----

void VGiftMoneyDialog::On(GameEvents::ShowNewDay&) {
    ShowPackets();
    TryCommitTodayLottery();
}

void VGiftMoneyDialog::OnAppearFinished() {
    VGameDialogBase::OnAppearFinished();
    TryCommitTodayLottery();
}

void VGiftMoneyDialog::TryCommitTodayLottery() {
    if (!Lottery::IsActivityOpening() || !Lottery::LotteryData().IsDrawDue()) return;
    Send(GameEvents::CommitALottery::Create(loose([](bool isDrawn, auto, bool) {
        if (!isDrawn) GameUtils::Prompt("TID_UI_GIFT_MONEY_NO_INTERNET");
    })));
}

void VGiftMoneyDialog::OnClickGiftMoney(int index) {
    const int today = Lottery::ActivityDayIndex();
    if (Lottery::LotteryData().HasClaimedFreeRewardForDay(index)) return;
    if (index == today) return TryCommitTodayLottery();
    for (int day = 0; day < goGiftMoneyRoot.Count(); ++day)
        if (day != index) goGiftMoneyRoot[day]->HideTip();
    goGiftMoneyRoot[index]->ShowTip(index < today ? "TID_CODE_GIFT_MONEY_EXPIRED" : "TID_CODE_GIFT_MONEY_UNOPEN");
}

// ---- who has won ----

void VGiftMoneyDialog::Start() {
    _winners = Lottery::DumpFakeLotteryInfo();
    UpdateLotteryInfo();
}

void VGiftMoneyDialog::Enabled() {
    AwaitNextWinner();
    Repeat(1, [this] {
        ShowTimes();
        AwaitResult();
    });
}

void VGiftMoneyDialog::AwaitNextWinner() {
    constexpr double between = 15;
    _ticker.Stop();
    _ticker = Repeat(between, [this] { UpdateLotteryInfo(); });
}

void VGiftMoneyDialog::UpdateLotteryInfo() {
    winners->SetActive(!_winners.empty());
    if (_winners.empty()) return;
    const auto one = GameUtils::RandomElement(_winners);
    ShowWinner(Lottery::MaskedId(one.UserId), one.ItemId);
}

void VGiftMoneyDialog::On(GameEvents::InstantlyRefreshLotteryInfo& e) {
    const std::string& id = VUserData::Current()->GetUserId();
    winners->SetActive(true);
    ShowWinner(id.substr(0, 3) + "***" + id.substr(id.size() - std::min<size_t>(3, id.size())), e.ItemId);
    AwaitNextWinner();  // his own name stays as long as the others
}

void VGiftMoneyDialog::ShowWinner(const std::string& id, int itemId) {
    auto item = VTableManager::GetItemByID(itemId);
    const std::string prize = item ? GameUtils::Localization(item->Title) : "";
    VLocalizeLabel::SetText(txtFakeRewardInfo, "TID_CODE_GIFE_MONEY_REWARD_SHOW", id, prize);
}
