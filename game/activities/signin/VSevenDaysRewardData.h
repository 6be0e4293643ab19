// A new player's first seven days: each day on which he comes unlocks a reward, and he takes all that wait at once.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VSevenDaysRewardData : public SaveRecord<VSevenDaysRewardData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    static VSevenDaysRewardData& Current();  // the player's
    static constexpr int MAX_DAYS = 7;

    int lastGotDays() const { return _lastGotDays; }
    int lastUnlockDays() const { return _lastUnlockDays; }
    bool HasNewReward() const { return _lastGotDays < _lastUnlockDays; }
    bool UpdateReward();  // one more day; false: there are no more
    void ClaimReward();
    bool ExpandReward();  // true: the first call since a day was unlocked; nobody asks yet
    void Reset();         // for testers: the first day again

private:
    SAVED(int, _lastGotDays) = 0;
    SAVED(int, _lastUnlockDays) = 0;
    SAVED(bool, _expanded) = false;
};
