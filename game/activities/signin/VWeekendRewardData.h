// The chests of a weekend that the player has had.
#pragma once
#include "game/activities/PeriodRecord.h"

class VWeekendRewardData : public SaveRecord<VWeekendRewardData, PeriodRecord> {
public:
    using SaveRecord::SaveRecord;
    static constexpr int DAYS = 3;  // Saturday, Sunday and Monday

    void OpenWeekendReward(int id);  // a new weekend, of which nothing is collected
    int id() const { return _id; }   // the period's start
    bool IsCollected(int day) const { return day < _ifCollectedArr.Count() && _ifCollectedArr[day]; }
    void Collect(int day);
    void Reset();  // nothing is collected

private:
    SAVED(List<bool>, _ifCollectedArr) = List<bool>(DAYS);
    SAVED(int, _id) = 0;
};
