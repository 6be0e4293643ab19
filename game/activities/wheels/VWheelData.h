// One of the wheels that the player turns: a row of lucky_wheel, what he has taken of it, and the spins that he has
// left. It may be made before that row is there, or for one that is gone: then it has no spins and nothing to give.
//
//   if (auto draw = wheel.RandomReward()) {
//       wheel.ClaimReward(draw->rewardIdx, true);
//       ... grant draw->rewardId
//   }
#pragma once
#include "game/activities/wheels/VWheelUtils.h"
#include "game/playerdata/PlayerRecord.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableLuckyWheel.h"

class VWheelData : public SaveRecord<VWheelData, OfPlayer> {
public:
    static constexpr const char* KEY_WHEEL_CD_PFX = "WHEEL_CD_TIMESTAMP_";  // the row's type follows
    using Entry = Row<VTableLuckyWheel::Entry>;

    using SaveRecord::SaveRecord;
    VWheelData(Ref<VUserData> userData, int wheelId);

    Entry WheelCfg() const { return VTableManager::GetLuckyWheelByID(_wheelId); }
    void SetMainReward(int itemId, int itemCount);  // in place of the row's

    // ---- what it shows ----
    struct Status {
        int mainRewardId = 0, mainRewardCount = 0;
        List<int> claimed;  // 1 for each place that is taken
        int leftCount = 0, leftCD = 0;
    };
    Status GetWheelStatus() const;
    List<int> GetWheelData() const { return VWheelUtils::FlagToArray(_wheelData); }
    int TotalSpinCount() const;  // since it began, or since its last main reward when rewards stay

    // ---- spins ----
    int LeftFreeTimes() const;
    void SetLeftFreeTimes(int count);
    int CDLeftSecs() const;  // until a video can turn it again
    int lastUseFreeTime() const { return _lastUseFreeTime; }
    void SetLastUseFreeTime(int time) { _lastUseFreeTime = time; }

    // ---- turning it ----
    struct Draw {
        int rewardId = 0, rewardCount = 0, rewardIdx = 0;
    };
    // Changes nothing; none when there is nothing left to win. `indexs` are those drawn before it in the same turn.
    std::optional<Draw> RandomReward(const List<int>& indexs = {}) const;
    // A video may have begun before midnight: who pays with one keeps the new day's free spin.
    enum class Price { FreeSpin, Video };
    void ClaimReward(int rewardIdx, bool notify, Price price = Price::FreeSpin);
    void ClaimMultipleReward(const List<int>& rewardIndexs, Price price = Price::FreeSpin);

private:
    bool KeepsRewards() const;  // what was won can be won again
    bool IsNewDay() const;
    void Refresh();  // gives the spins of a new day
    const VWheelData& SpinCounter() const;
    VWheelData& SpinCounter() { return const_cast<VWheelData&>(std::as_const(*this).SpinCounter()); }
    Draw RewardAt(int index) const;
    void Changed() const;

    SAVED(int, _wheelId) = 0;
    SAVED(int, _mainReward) = 0;  // below 1: the row's
    SAVED(int, _mainRewardCount) = 0;
    SAVED(int, _wheelData) = 0;  // a bit for each place that is taken
    SAVED(int, _lastRefreshTime) = 0;
    SAVED(int, _todayLeftCount) = 0;
    SAVED(int, _lastUseFreeTime) = 0;
    SAVED(int, _claimRewardCount) = 0;
};
