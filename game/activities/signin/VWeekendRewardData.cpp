#include "game/activities/signin/VWeekendRewardData.h"

void VWeekendRewardData::OpenWeekendReward(int id) {
    _id = id;
    Reset();
    Reopen();
}

void VWeekendRewardData::Collect(int day) {
    _ifCollectedArr.resize(DAYS);
    _ifCollectedArr[day] = true;
    NotifyDataChange();
}

void VWeekendRewardData::Reset() {
    _ifCollectedArr = List<bool>(DAYS);
    NotifyDataChange();
}
