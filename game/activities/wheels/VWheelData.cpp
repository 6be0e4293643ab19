#include "game/activities/wheels/VWheelData.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Random.h"

constexpr int MAIN = VWheelUtils::MAIN;

static int stampOfNow() { return GameDate::Now().Stamp(); }

VWheelData::VWheelData(Ref<VUserData> userData, int wheelId) : SaveRecord(userData) {
    _wheelId = wheelId;
    if (auto row = WheelCfg()) _todayLeftCount = row->FreeTimes;
}

void VWheelData::SetMainReward(int itemId, int itemCount) {
    _mainReward = itemId;
    _mainRewardCount = itemCount;
}

void VWheelData::Changed() const {
    NotifyDataChange();
    if (_userData) _userData->NotifyWheelDataChange(_wheelId);
}

bool VWheelData::KeepsRewards() const {
    auto row = WheelCfg();
    return row && row->Replace == 1;
}

// ---- what it shows ----

VWheelData::Status VWheelData::GetWheelStatus() const {
    const Draw main = RewardAt(MAIN);
    return {main.rewardId, main.rewardCount, GetWheelData(), LeftFreeTimes(), CDLeftSecs()};
}

int VWheelData::TotalSpinCount() const {
    return KeepsRewards() ? _claimRewardCount : std::popcount(static_cast<unsigned>(_wheelData));
}

VWheelData::Draw VWheelData::RewardAt(int index) const {
    auto row = WheelCfg();
    if (!row) return {0, 0, index};
    if (index != MAIN) return {row->GetRewardByIndex(index), row->GetRewardNumByIndex(index), index};
    if (_mainReward >= 1) return {_mainReward, _mainRewardCount, index};
    return {row->MainReward, row->MainRewardNum, index};
}

// ---- spins ----

bool VWheelData::IsNewDay() const {
    auto row = WheelCfg();
    if (!row || row->FreeTimesReset != 1) return false;
    return Clocks::IsLaterDay(GameDate::FromStamp(_lastRefreshTime), GameDate::Now());
}

void VWheelData::Refresh() {
    if (!IsNewDay()) return;
    _todayLeftCount = WheelCfg()->FreeTimes;
    _lastRefreshTime = stampOfNow();
}

// The spins of some rows are counted once, for all features that show their wheel.
const VWheelData& VWheelData::SpinCounter() const {
    auto row = WheelCfg();
    const bool isShared = row && row->FreeTimesType != 0 && _userData;
    return isShared ? _userData->GetSharedWheelData(_wheelId) : *this;
}

int VWheelData::LeftFreeTimes() const {
    const VWheelData& counting = SpinCounter();
    return counting.IsNewDay() ? WheelCfg()->FreeTimes : counting._todayLeftCount;
}

void VWheelData::SetLeftFreeTimes(int count) {
    VWheelData& counting = SpinCounter();
    counting.Refresh();
    counting._todayLeftCount = count;
    Changed();
}

int VWheelData::CDLeftSecs() const {
    auto row = WheelCfg();
    if (!row) return 0;
    return Clocks::LeftOf(std::max(row->RvAdsCdWheel, row->RvAdsCdCommon),
                          PhoneTime(Preferences.GetInt(KEY_WHEEL_CD_PFX + row->Type)) - PhoneTime::Now());
}

// ---- turning it ----

std::optional<VWheelData::Draw> VWheelData::RandomReward(const List<int>& indexs) const {
    auto row = WheelCfg();
    if (!row) return {};
    List<int> taken = GetWheelData();
    int claimed = TotalSpinCount();
    for (int index : indexs) {
        if (!KeepsRewards()) taken[index] = 1;
        claimed = index == MAIN ? 0 : claimed + 1;
    }
    if (row->MainRewardMax >= 1 && claimed >= row->MainRewardMax - 1 && taken[MAIN] == 0) return RewardAt(MAIN);

    List<int> candidates, weights;
    for (int i = 0; i < VWheelUtils::SLOTS; ++i) {
        const bool isTooEarly = i == MAIN && claimed < row->MainRewardMin;
        if (taken[i] == 1 || isTooEarly) continue;
        candidates.push_back(i);
        weights.push_back(i == MAIN ? row->MainRewardWeight : row->GetRewardWeightByIndex(i));
    }
    if (candidates.empty()) return {};
    return RewardAt(GameUtils::RandomElementByWeight(candidates, weights));
}

void VWheelData::ClaimReward(int rewardIdx, bool notify, Price price) {
    auto row = WheelCfg();
    if (!row) return;
    if (!KeepsRewards())
        _wheelData |= 1 << rewardIdx;
    else
        _claimRewardCount = rewardIdx == MAIN ? 0 : _claimRewardCount + 1;

    if (const int spins = LeftFreeTimes(); spins > 0 && price == Price::FreeSpin) {
        _lastUseFreeTime = stampOfNow();
        SetLeftFreeTimes(spins - 1);
    } else {
        const int pause = rewardIdx == MAIN ? row->RvAdsCdWheel : row->RvAdsCdCommon;
        Preferences.SetInt(KEY_WHEEL_CD_PFX + row->Type, (PhoneTime::Now() + pause).Number());
    }
    if (notify) Changed();
}

void VWheelData::ClaimMultipleReward(const List<int>& rewardIndexs, Price price) {
    for (int index : rewardIndexs) ClaimReward(index, false, price);
    Changed();
}
