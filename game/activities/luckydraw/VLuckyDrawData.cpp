#include "game/activities/luckydraw/VLuckyDrawData.h"

#include "engine/data/Codec.h"
#include "game/activities/luckydraw/VLuckyDrawHelper.h"

VLuckyDrawData::VLuckyDrawData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VLuckyDrawData::NewOpen(const EventDataArgs& args) {
    VBaseEventData::NewOpen(args);
    AlreadyShowStartDialog = false;
    ResetData();
}

// ---- draws ----
bool VLuckyDrawData::HasSpinnedForAtLeastOnce() const {
    return std::ranges::any_of(_historySpinTimes, [](auto& times) { return times.second > 0; });
}
int VLuckyDrawData::GuaranteedTimes() const {
    auto draw = VLuckyDrawHelper::LuckyDrawCfg();
    return draw && draw->DrawGuaranteed > 0 ? _spinTimes % draw->DrawGuaranteed : _spinTimes;
}
void VLuckyDrawData::AddSpinTimes(int count) {
    _spinTimes += count;
    _historySpinTimes[JackpotId] += count;
    NotifyDataChange();
}

// ---- special things ----
bool VLuckyDrawData::HasObtainedSpecialReward(int rewardId) const {
    auto won = _obtainedSpecialRewards.Find(JackpotId);
    return won && won->Contains(rewardId);
}
bool VLuckyDrawData::HasObtainedSpecialRewardInAll(int rewardId) const {
    return std::ranges::any_of(_obtainedSpecialRewards, [&](auto& won) { return won.second.Contains(rewardId); });
}
void VLuckyDrawData::AddObtainedSpecialRewards(int jackpotId, int rewardId) {
    _obtainedSpecialRewards[jackpotId].push_back(rewardId);
    NotifyDataChange();
}

void VLuckyDrawData::ResetEventDataForNewType() {
    _historySpinTimes.Clear();
    _obtainedSpecialRewards.Clear();
    NotifyDataChange();
}
void VLuckyDrawData::ResetData() {
    JackpotId = 0;
    _spinTimes = 0;
    NotifyDataChange();
}
void VLuckyDrawData::ClearData() {
    ResetData();
    ResetEventDataForNewType();
}
