// Eight rewards, one a day, again and again. A day without a visit only delays the next.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/tables/defs/VTable8daysLogin.h"

class VLoginCycleRewardData : public SaveRecord<VLoginCycleRewardData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    static VLoginCycleRewardData& Current();  // the player's
    static constexpr int MAX_DAYS = 8;

    int rewardRound() const { return _rewardRound; }  // cycles that are complete
    int rewardIndex() const { return _rewardIndex; }  // of the next reward, from 0
    int rewardId() const { return _rewardIndex + 1; }
    static int GetNormalDayMark();  // today as a number, such as 20240309
    bool HasNewReward() const;
    void ClaimReward();

    // What a day brings. Cycles count from 0, and those beyond the table's last one repeat that.
    struct Reward {
        int itemId = 0, count = 0;
        std::string icon;
    };
    static Reward RewardOf(Row<VTable8daysLogin::Entry> day, int cycle);

private:
    SAVED(int, _rewardRound) = 0;
    SAVED(int, _rewardIndex) = 0;
    SAVED(int, _lastRewardDay) = 0;
};
