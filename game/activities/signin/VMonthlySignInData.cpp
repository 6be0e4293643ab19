#include "game/activities/signin/VMonthlySignInData.h"

#include "engine/data/Json.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"

VMonthlySignInData& VMonthlySignInData::Current() { return *VUserData::Current()->monthlySignInData; }

Row<VTableMonthlySignIn::Entry> VMonthlySignInData::Month() {
    const GameDate now = GameDate::Now();
    return VGameTableTools::GetMonthlySignInCfg(now.Year(), now.Month());
}

int VMonthlySignInData::Today() { return GameDate::Now().Day(); }

bool VMonthlySignInData::IsDayClaimed(int day) {
    RefreshMonth();
    return _claimedFlags[day - 1];
}

void VMonthlySignInData::SetClaimedFlag(int day) {
    RefreshMonth();
    _claimedFlags[day - 1] = true;
    NotifyDataChange();
}

void VMonthlySignInData::RefreshMonth() {
    _claimedFlags.resize(mostDays);  // a save may lack some
    const GameDate now = GameDate::Now();
    const bool isSameYear = _currentYear == 0 || _currentYear == now.Year();
    const bool hasBegun = _currentMonth > 0;  // his first month may begin by the phone's date: it replaces none
    if ((_currentMonth == now.Month() && isSameYear) || (hasBegun && !Clocks::AreCertain())) return;
    const Json info{{"curMonth", _currentMonth},
                    {"normalMonth", now.Month()},
                    {"hasLoggedIn", VGameRuntime::HasLoggedIn()},
                    {"localStableTime", StableTime::Now().Number()}};
    if (hasBegun) NoteOwedBonus(now);
    ForceRefreshMonth();
    Send(BiEvents::VGB_MonthlySignInRefresh::Create(PrintJson(info)));
}

void VMonthlySignInData::NoteOwedBonus(GameDate now) {
    if (ClaimedCount() == 0 || _monthlyBonusClaimed) return;
    const int latestYear = _currentMonth > now.Month() ? now.Year() - 1 : now.Year();
    auto month = VGameTableTools::GetMonthlySignInCfg(_currentYear > 0 ? _currentYear : latestYear, _currentMonth);
    if (ClaimedCount() >= month->MinSignInTimes) _owedBonus = month->Id;
}

void VMonthlySignInData::ForceRefreshMonth() {
    const GameDate now = GameDate::Now();
    _currentMonth = now.Month();
    _currentYear = now.Year();
    _claimedFlags = List<bool>(mostDays);
    _monthlyBonusClaimed = false;
    NotifyDataChange();
}

int VMonthlySignInData::BonusClaimLeftDays() const { return Month()->MinSignInTimes - ClaimedCount(); }

void VMonthlySignInData::ClaimMonthlyBonus() {
    _monthlyBonusClaimed = true;
    NotifyDataChange();
}

Row<VTableMonthlySignIn::Entry> VMonthlySignInData::TakeOwedBonus() {
    RefreshMonth();
    if (_owedBonus == 0) return nullptr;
    NotifyDataChange();
    return VTableManager::GetMonthlySignInByID(std::exchange(_owedBonus, 0));
}

bool VMonthlySignInData::HasUnclaimedInFuture(int timeDeltaInSeconds) {
    return HasUnclaimed() || !IsDayClaimed(GameDate::Now().AddSeconds(timeDeltaInSeconds).Day());
}

bool VMonthlySignInData::HasUnclaimed() {
    return !IsDayClaimed(Today()) || (MonthlyBonusClaimable() && !_monthlyBonusClaimed);
}
