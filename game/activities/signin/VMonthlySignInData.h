// The days of this month on which the player has signed in, and whether he has had the month's own reward.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"
#include "game/tables/defs/VTableMonthlySignIn.h"

class VMonthlySignInData : public SaveRecord<VMonthlySignInData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    static VMonthlySignInData& Current();  // the player's

    bool IsDayClaimed(int day);
    void SetClaimedFlag(int day);
    int ClaimedCount() const { return static_cast<int>(std::ranges::count(_claimedFlags, true)); }
    bool MonthlyBonusClaimed() const { return _monthlyBonusClaimed; }
    bool MonthlyBonusClaimable() const { return BonusClaimLeftDays() <= 0; }
    int BonusClaimLeftDays() const;
    void ClaimMonthlyBonus();
    Row<VTableMonthlySignIn::Entry> TakeOwedBonus();  // the month whose reward he has earned and not come for; or none
    bool HasUnclaimed();
    bool HasUnclaimedInFuture(int timeDeltaInSeconds);  // or on the day that it is then
    void ForceRefreshMonth();                           // from nothing

    static Row<VTableMonthlySignIn::Entry> Month();  // this one's rewards
    static int Today();                              // its day

private:
    static constexpr int mostDays = 31;
    void RefreshMonth();
    void NoteOwedBonus(GameDate now);  // of the month that is over

    SAVED(int, _currentMonth) = 0;
    SAVED(List<bool>, _claimedFlags) = List<bool>(mostDays);
    SAVED(bool, _monthlyBonusClaimed) = false;
    SAVED(int, _currentYear) = 0;  // 0: a save from before it was kept
    SAVED(int, _owedBonus) = 0;    // the row of a month that is over
};
