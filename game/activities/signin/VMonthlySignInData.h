// The days of this month on which the player has signed in, and whether he has had the month's own reward.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"
#include "game/tables/defs/VTableMonthlySignIn.h"

class VMonthlySignInData : public SaveRecord<VMonthlySignInData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    static VMonthlySignInData& Current();  // the player's

    // Whoever asks for a day begins the new month first, when it has turned.
    bool IsDayClaimed(int day);
    void SetClaimedFlag(int day);
    int ClaimedCount() const { return static_cast<int>(std::ranges::count(_claimedFlags, true)); }
    bool MonthlyBonusClaimed() const { return _monthlyBonusClaimed; }
    bool MonthlyBonusClaimable() const { return BonusClaimLeftDays() <= 0; }  // also when he has had it
    int BonusClaimLeftDays() const;
    void ClaimMonthlyBonus();
    Row<VTableMonthlySignIn::Entry> TakeOwedBonus();  // a past month whose reward he has earned and not taken, or none
    bool HasUnclaimed();
    // Today, or on the day that it will be by then. At the end of a month that day is looked up in this one.
    bool HasUnclaimedInFuture(int timeDeltaInSeconds);
    void ForceRefreshMonth();  // begins the month with no day claimed

    static Row<VTableMonthlySignIn::Entry> Month();  // the rewards of the current month
    static int Today();                              // the day of the month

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
