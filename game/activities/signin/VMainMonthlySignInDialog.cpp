#include "game/activities/signin/VMainMonthlySignInDialog.h"

#include "engine/scene/Template.h"
#include "game/activities/signin/VMonthlySignInData.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(MonthlySignInDayItem, "MonthlySignInDayItem");
TYPE_NAME(VMainMonthlySignInDialog, "Main_Monthly_Login_Dialog");

// ---- a day ----
void MonthlySignInDayItem::InitEmpty() {
    for (auto& part : {goDay, goToday, goClaimed, goReward}) part->SetActive(false);
    txtDay->text.clear();
}

void MonthlySignInDayItem::InitNormal(int day, bool claimed, int itemId, int count) {
    const int today = VTimeUtils::GetNormalRefreshTime().Day();
    goDay->SetActive(day != today);
    goToday->SetActive(day == today);
    goClaimed->SetActive(claimed);
    txtDay->text = std::to_string(day);
    txtCount->text = count > 1 ? std::to_string(count) : "";
    imgItem->sprite = VGameTableTools::GetItemIcon(itemId);
    const bool isGone = claimed || day < today;
    imgItem->color.a = isGone ? 0.45f : 1;
}

void MonthlySignInDayItem::SetClaimed() {
    goClaimed->SetActive(true);
    imgItem->color.a = 0.45f;
    PlayObjectAnimation(goClaimed, "appear");
}

// ---- the month ----
int VMainMonthlySignInDialog::Today() { return VTimeUtils::GetNormalRefreshTime().Day(); }

void VMainMonthlySignInDialog::Start() {
    Listen<GameEvents::MonthlySignInDataClaimed>([this](auto& e) {
        _closable = true;
        if (_thisMonthItems.Has(e.claimedDay - 1)) _thisMonthItems[e.claimedDay - 1]->SetClaimed();
        RefreshBonus();
        RefreshTimeLeft();
    });
    Listen<GameEvents::MonthlySignInBonusClaimed>([this](auto&) { RefreshBonus(); });
    Repeat(1, [this] {  // this month's calendar is over
        if (VTimeUtils::GetNormalRefreshTime().Month() != _currentMonth) CloseDialog();
    });
}

void VMainMonthlySignInDialog::Init() {
    const DateTime now = VTimeUtils::GetNormalRefreshTime();
    _currentMonth = now.Month();
    VLocalizeLabel::SetText(txtTitle, "TID_CODE_MONTH_NUM_" + std::to_string(_currentMonth));
    normalItemTemplate->object->SetActive(false);
    GameUtils::RemoveAllChildren(goDaysRoot);
    _thisMonthItems.clear();

    auto add = [this] {
        auto item = Clone(normalItemTemplate, goDaysRoot);
        item->object->SetActive(true);
        return item;
    };
    constexpr int weekLength = 7, fiveWeeks = 36;
    const int weekday = VTimeUtils::GetDayOfWeek(static_cast<int>(now.DayOfWeek()));
    const int leading = (weekday - now.Day() + fiveWeeks) % weekLength;
    for (int i = 0; i < leading; ++i) add()->InitEmpty();
    auto month = VMonthlySignInData::Month();
    for (int day = 1; day <= VTimeUtils::GetMonthDaysCount(now); ++day) {
        _thisMonthItems.push_back(add());
        _thisMonthItems.back()->InitNormal(day, VMonthlySignInData::Current().IsDayClaimed(day),
                                           month->GetDayItemIdByIndex(day - 1), month->GetDayItemNumByIndex(day - 1));
    }
    RefreshBonus();
    RefreshTimeLeft();
    SignInSoon();
}

void VMainMonthlySignInDialog::SignInSoon() {
    _closable = VMonthlySignInData::Current().IsDayClaimed(Today());
    if (_closable) return;
    if (VGameRuntime::IsOffline()) {
        _closable = true;
        return GameUtils::Prompt("TID_CODE_OFFLINE_WARNING_TEXT");
    }
    Delay(1, [this] {
        Send(GameEvents::MonthlySignIn::Create(Today()));
        _closable = true;  // also when another save has had it
    });
}

void VMainMonthlySignInDialog::RefreshBonus() {
    const VMonthlySignInData& record = VMonthlySignInData::Current();
    auto month = VMonthlySignInData::Month();
    const bool isClaimed = record.MonthlyBonusClaimed(), isDue = record.MonthlyBonusClaimable() && !isClaimed;
    goClaimed->SetActive(isClaimed);
    goClaimable->SetActive(isDue);
    VLocalizeLabel::SetText(txtUnclaimable, "TID_CODE_MONTH_REWARD_PROCESS", record.ClaimedCount(),
                            month->MinSignInTimes);
    imgBonus->sprite = month->MonthlyItemIcon;
    txtBonusCount->text = month->MonthlyItemNum > 1 ? std::to_string(month->MonthlyItemNum) : "";
    if (isClaimed)
        VLocalizeLabel::SetText(txtBonusClaimStat, "TID_CODE_MONTHLY_TOTAL_REWARD_DESC2");
    else if (isDue)
        VLocalizeLabel::SetText(txtBonusClaimStat, "TID_CODE_MONTHLY_TOTAL_REWARD_DESC3");
    else
        VLocalizeLabel::SetText(txtBonusClaimStat, "TID_CODE_MONTHLY_TOTAL_REWARD_DESC1", record.BonusClaimLeftDays());
}

// The game's day turns at the same moment everywhere, so by the device's clock that is another hour in each place.
void VMainMonthlySignInDialog::RefreshTimeLeft() {
    const DateTime now = VTimeUtils::GetNormalRefreshTime();
    const DateTime turn = Clock::Local().AddSeconds(now.Date().AddDays(1) - now);
    const bool isToday = turn.Date() == Clock::Local().Date();
    const bool isClaimed = VMonthlySignInData::Current().IsDayClaimed(Today());
    const char* text = isClaimed ? (isToday ? "TID_CODE_COME_TOMORROW_MONTHLY" : "TID_CODE_COME_TOMORROW_MONTHLY_2")
                                 : (isToday ? "TID_CODE_SIGN_IN_RESET_TODAY" : "TID_CODE_SIGN_IN_RESET_TOMORROW");
    VLocalizeLabel::SetText(txtTimeLeft, text, turn.Text("HH:mm"));
}

void VMainMonthlySignInDialog::ClaimBonus() { Send<GameEvents::ClaimMonthlySignInBonus>(); }

void VMainMonthlySignInDialog::OnClose() {
    if (_closable) VGameDialogBase::OnClose();
}
