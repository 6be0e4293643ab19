#include "game/activities/signin/VMainMonthlySignInDialog.h"

#include "engine/scene/Template.h"
#include "game/activities/TurnEvents.h"
#include "game/activities/signin/VMainMonthlyLoginSupplementDialog.h"
#include "game/activities/signin/VMainMonthlyRewardDialog.h"
#include "game/activities/signin/VMainMonthlySignInRewardDialog.h"
#include "game/activities/signin/VMonthlySignInData.h"
#include "game/activities/signin/VMonthlySignInLogic.h"
#include "game/activities/signin/VSevenDaysRewardData.h"
#include "game/activities/signin/VSevenDaysRewardLogic.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/ShowMessage.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainMonthlySignInDialog, "Main_Monthly_Login_Dialog");

void VMainMonthlySignInDialog::Start() {
    auto isOver = [this] { return GameDate::Now().Month() != _currentMonth; };
    Repeat(1, [this, isOver] {
        if (isOver()) CloseDialog();
    });
    Listen<GameEvents::ShowNewDay>([this, isOver](auto&) {
        if (!isOver()) Init();
    });
}

void VMainMonthlySignInDialog::Init() {
    _currentMonth = GameDate::Now().Month();
    VLocalizeLabel::SetText(txtTitle, "TID_CODE_MONTH_NUM_" + std::to_string(_currentMonth));
    const bool hasSevenDays = VSevenDaysRewardLogic::IsUnlocked() && !VSevenDaysRewardLogic::IsAllClaimed();
    goSevenDayButton->SetActive(hasSevenDays);
    FillDays();
    RefreshBonus();
    RefreshTimeLeft();
    RefreshSupplement();
    SignInSoon();
}

// Whole weeks from Monday on: the neighbouring months fill the first and the last one.
void VMainMonthlySignInDialog::FillDays() {
    GameUtils::RemoveAllChildren(goDaysRoot);
    _thisMonthItems.clear();
    const GameDate today = GameDate::Now().Date();
    const GameDate first = today.AddDays(1 - today.Day()), next = first.AddMonths(1);
    auto add = [this] {
        auto item = Clone(normalItemTemplate, goDaysRoot);
        item->object->SetActive(true);
        return item;
    };
    auto month = VMonthlySignInData::Month();
    constexpr int weekLength = 7;
    GameDate date = first.AddDays(-VTimeUtils::GetDayFromMonday(first.DayOfWeek()));
    for (int cell = 0; date < next || cell % weekLength != 0; ++cell, date = date.AddDays(1)) {
        const int day = date.Day();
        if (date < first || date >= next) {
            add()->InitEmpty(day);
            continue;
        }
        _thisMonthItems.push_back(add());
        _thisMonthItems.back()->InitNormal(day, VMonthlySignInData::Current().IsDayClaimed(day),
                                           month->GetDayItemIdByIndex(day - 1), month->GetDayItemNumByIndex(day - 1));
    }
}

// ---- a day's reward ----

void VMainMonthlySignInDialog::SignInSoon() {
    _closable = VMonthlySignInData::Current().IsDayClaimed(VMonthlySignInData::Today());
    if (_closable) return;
    Delay(1, [this] {
        if (VGameRuntime::IsOffline()) return SayThatHeIsOffline();
        const int today = VMonthlySignInData::Today();  // the day may have turned
        if (VMonthlySignInData::Current().IsDayClaimed(today))
            _closable = true;  // another save has had it
        else
            Send(GameEvents::MonthlySignIn::Create(today));
    });
}

void VMainMonthlySignInDialog::SayThatHeIsOffline() {
    ShowMessage("TID_CODE_OFFLINE_WARNING_TEXT", {.pressed = own([this](int) {
        if (gone()) return;
        _closable = true;
        OnClose();
    })});
}

void VMainMonthlySignInDialog::ShowClaimed(int day, const FlyingReward& reward) {
    RefreshBonus();
    RefreshTimeLeft();
    RefreshSupplement();
    if (!_thisMonthItems.Has(day - 1)) return;
    constexpr double untilHisGemsHaveFlown = 1.6;
    const bool isMadeUp = day < VMonthlySignInData::Today();
    Delay(isMadeUp ? untilHisGemsHaveFlown : 0, [this, reward, day] {
        // The item is looked up only now: midnight may have replaced all of them.
        _thisMonthItems[day - 1]->SetClaimed([this, reward] {
            _closable = true;
            ShowReward(reward);
        });
    });
}

void VMainMonthlySignInDialog::ShowReward(const FlyingReward& reward) {
    const bool isFurniture = reward.type == VItemType::FURNITURE || reward.type == VItemType::FURNITURE_GROUP;
    if (isFurniture) {
        auto dialog = VUIManager::PushDialogIfNotExist<VMainMonthlyRewardDialog>("Main_Monthly_Reward_Dialog");
        if (dialog) dialog->Init(reward.itemId, "", false);
        return;
    }
    auto dialog = VUIManager::PushDialogIfNotExist<VMainMonthlySignInRewardDialog>("Main_Monthly_Login_Reward_Dialog");
    if (dialog) dialog->Init(reward);
}

// ---- missed days ----

void VMainMonthlySignInDialog::RefreshSupplement() {
    const int missed = VMonthlySignInLogic::DayToMakeUp();
    goSupplementButton->SetActive(missed > 0);
    for (int i = 0; i < _thisMonthItems.Count(); ++i) _thisMonthItems[i]->SetNeedSupplement(i == missed - 1);
}

void VMainMonthlySignInDialog::OnClickSupplement() {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
    const int missed = VMonthlySignInLogic::DayToMakeUp();
    if (missed < 1) return;
    auto month = VMonthlySignInData::Month();
    auto dialog =
        VUIManager::PushDialogIfNotExist<VMainMonthlyLoginSupplementDialog>("Main_Monthly_Login_Supplement_Dialog");
    if (dialog) dialog->Init(missed, month->GetDayItemIdByIndex(missed - 1), month->GetDayItemNumByIndex(missed - 1));
}

// ---- the month's reward ----

void VMainMonthlySignInDialog::RefreshBonus() {
    const VMonthlySignInData& record = VMonthlySignInData::Current();
    auto month = VMonthlySignInData::Month();
    const bool isClaimed = record.MonthlyBonusClaimed(), isDue = record.MonthlyBonusClaimable() && !isClaimed;
    goClaimed->SetActive(isClaimed);
    goClaimable->SetActive(isDue);
    goClaimable->GetAbove<Button>()->interactable = isDue;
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

void VMainMonthlySignInDialog::ClaimBonus() {
    _closable = true;  // the bonus closes the calendar, even before today was signed in
    Send<GameEvents::ClaimMonthlySignInBonus>();
}

void VMainMonthlySignInDialog::ShowBonusClaimed(const FlyingReward& bonus) {
    RefreshBonus();
    if (bonus.type == VItemType::FURNITURE) return;  // its guide opens above the calendar
    bonus.Fly(imgBonus->object->WorldPosition());
    OnClose();
}

// ---- the rest ----

// The game's day turns at the same moment everywhere, so by the device's clock that is another hour in each place.
void VMainMonthlySignInDialog::RefreshTimeLeft() {
    const GameDate now = GameDate::Now();
    constexpr double halfAMinute = 30;  // the two clocks never agree to the second, and 23:59 would be today
    const LocalDate turn = LocalDate::Now().AddSeconds(now.Date().AddDays(1) - now + halfAMinute);
    const bool isToday = turn.Date() == LocalDate::Now().Date();
    const bool isClaimed = VMonthlySignInData::Current().IsDayClaimed(now.Day());
    const char* text = isClaimed ? (isToday ? "TID_CODE_COME_TOMORROW_MONTHLY" : "TID_CODE_COME_TOMORROW_MONTHLY_2")
                                 : (isToday ? "TID_CODE_SIGN_IN_RESET_TODAY" : "TID_CODE_SIGN_IN_RESET_TOMORROW");
    VLocalizeLabel::SetText(txtTimeLeft, text, turn.Text("HH:mm"));
}

void VMainMonthlySignInDialog::On(GameEvents::ShowMonthlySignInDetail& e) {
    detailTemplate->Init(e.index + 1, e.festivalId, e.activityIds);
    detailTemplate->StandBeside(e.item->object);
}

void VMainMonthlySignInDialog::OnAppearFinished() {
    VGameDialogBase::OnAppearFinished();
    if (VSevenDaysRewardData::Current().HasNewReward()) PlayObjectAnimation(goSevenDayButton, "button_Tips");
}

void VMainMonthlySignInDialog::OnClickSevenDays() {
    if (!_closable) return;
    Send(GameEvents::SevenShowDialog::Create(own([this] {
        if (!gone()) OnClose();
    })));
}

void VMainMonthlySignInDialog::OnClose() {
    if (_closable) VGameDialogBase::OnClose();
}
