#include "game/activities/signin/VLoginCycleRewardData.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/VTimeUtils.h"

VLoginCycleRewardData& VLoginCycleRewardData::Current() { return *VUserData::Current()->loginCycleRewardData; }

int VLoginCycleRewardData::GetNormalDayMark() { return VTimeUtils::TimeToDateInt(GameDate::Now()); }

VLoginCycleRewardData::Reward VLoginCycleRewardData::RewardOf(Row<VTable8daysLogin::Entry> day, int cycle) {
    const int set = std::min(cycle, day->ItemIdCount - 1);
    return {day->GetItemIdByIndex(set), day->GetItemNumByIndex(set), day->GetRewardIconResByIndex(set)};
}

bool VLoginCycleRewardData::HasNewReward() const { return _lastRewardDay < GetNormalDayMark(); }

void VLoginCycleRewardData::ClaimReward() {
    if (++_rewardIndex == MAX_DAYS) {
        ++_rewardRound;
        _rewardIndex = 0;
    }
    _lastRewardDay = GetNormalDayMark();
    NotifyDataChange();
}
