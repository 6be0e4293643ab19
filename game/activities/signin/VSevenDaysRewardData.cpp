#include "game/activities/signin/VSevenDaysRewardData.h"

#include "game/playerdata/VUserData.h"

VSevenDaysRewardData& VSevenDaysRewardData::Current() { return *VUserData::Current()->sevenDaysData; }

bool VSevenDaysRewardData::UpdateReward() {
    if (_lastUnlockDays >= MAX_DAYS) return false;
    _expanded = false;
    ++_lastUnlockDays;
    NotifyDataChange();
    return true;
}

void VSevenDaysRewardData::ClaimReward() {
    if (!HasNewReward()) return;
    _lastGotDays = _lastUnlockDays;
    NotifyDataChange();
}

void VSevenDaysRewardData::Reset() {
    _expanded = false;
    _lastGotDays = 0;
    _lastUnlockDays = 1;
    NotifyDataChange();
}

bool VSevenDaysRewardData::ExpandReward() {
    if (std::exchange(_expanded, true)) return false;
    NotifyDataChange();
    return true;
}
