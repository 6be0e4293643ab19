// The player's part in the palace's lucky draw. A jackpot belongs to a chapter of the palace; how often he has drawn
// from it, and what special things he has won there, is known from one period to the next.
#pragma once
#include "game/activities/VBaseEventData.h"

class VLuckyDrawData : public SaveRecord<VLuckyDrawData, VBaseEventData> {
public:
    explicit VLuckyDrawData(Ref<VUserData> userData = nullptr);
    void NewOpen(const EventDataArgs& args) override;

    SAVED_AS("_jackpotRule", Tracked<std::string>, JackpotRule) { _userData };  // under which he has drawn
    SAVED_AS("_jackpotId", Tracked<int>, JackpotId) { _userData };
    SAVED_AS("_alreadyShowStartDialog", Tracked<bool>, AlreadyShowStartDialog) { _userData };

    // ---- draws ----
    int SpinTimes() const { return _spinTimes; }  // since the period or the jackpot began
    int HistorySpinTimesNow() const { return _historySpinTimes.Get(JackpotId); }
    bool HasSpinnedForAtLeastOnce() const;
    int GuaranteedTimes() const;  // since the last draw that was sure to be special
    void AddSpinTimes(int count);

    // ---- special things, by the rows of their jackpot ----
    const Dict<int, List<int>>& ObtainedSpecialRewards() const { return _obtainedSpecialRewards; }
    bool HasObtainedSpecialReward(int rewardId) const;  // from this jackpot
    bool HasObtainedSpecialRewardInAll(int rewardId) const;
    void AddObtainedSpecialRewards(int jackpotId, int rewardId);

    void ResetEventDataForNewType();  // another rule makes other jackpots
    void ResetData();                 // before he goes on to another jackpot
    void ClearData();

private:
    SAVED(int, _luckyDrawId) = 0;  // nobody reads it, but saves have it
    SAVED(int, _spinTimes) = 0;
    SAVED(Dict<int, int>, _historySpinTimes);
    SAVED(Dict<int, List<int>>, _obtainedSpecialRewards);
};
