#include "game/activities/beginner/VBeginnerEventData.h"

#include "engine/data/Codec.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

using Type = VBeginnerEventData::PlayerTypeEnum;

VBeginnerEventData::VBeginnerEventData(Ref<VUserData> userData)
    : SaveRecord(userData), _localStartTime(PhoneTime::Now()) {}

// ---- events ----
bool VBeginnerEventData::OpenBeginnerEvent(int eventId) {
    if (HasRunningEvent()) {
        Log::Error("已有正在进行中的新手活动: {0}, 因此新的新手活动不能开启!", _currentEventId);
        return false;
    }
    if (_passedEvents.Contains(eventId)) {
        Log::Error("新手活动 {0} 已被开启过, 不能再重复开启!", eventId);
        return false;
    }
    _currentEventId = eventId;
    _currentEventStartTime = StableTime::Now();
    NotifyDataChange();
    return true;
}

bool VBeginnerEventData::CloseBeginnerEvent() {
    if (!HasRunningEvent()) {
        Log::Error("没有正在进行中的新手活动!");
        return false;
    }
    if (auto row = VTableManager::GetBeginnerEventByID(_currentEventId)) {
        const StableTime end = _currentEventStartTime + row->LastTime * VTimeUtils::One_Day_Second;
        _endTimeMap[row->EventParam[0]] = end;
        Log::Info("<BeginnerEvent> Event `{0}' ends at `{1}'.", _currentEventId, end);
    }
    _passedEvents.push_back(_currentEventId);
    _currentEventId = -1;
    _currentEventStartTime = StableTime(-1);
    NotifyDataChange();
    return true;
}

void VBeginnerEventData::SkipBeginnerEvent(int eventId) {
    if (eventId < 0) return;
    if (eventId == _currentEventId) {
        CloseBeginnerEvent();
        return;
    }
    if (_passedEvents.Contains(eventId)) return;
    _passedEvents.push_back(eventId);
    NotifyDataChange();
}

void VBeginnerEventData::PassAll() {
    for (auto row : VTableManager::GetBeginnerEvent().entries) SkipBeginnerEvent(row->Id);
    ClaimReward(VGameRuntime::GameConfig()->BeginnerEventReward);
}

void VBeginnerEventData::SetCurrentEventStartTime(StableTime time) {
    _currentEventStartTime = time;
    NotifyDataChange();
}

// ---- their end ----
void VBeginnerEventData::ClaimReward(int rewardId) {
    _gotRewardId = rewardId;
    NotifyDataChange();
}
void VBeginnerEventData::SetAllFinishTime(StableTime time) {
    _allFinishTime = time;
    NotifyDataChange();
}

// ---- who he is ----
Type VBeginnerEventData::PlayerType() const { return ParseEnum<Type>(_playerType).value_or(Type::INVALID); }
void VBeginnerEventData::SetPlayerType(Type type) {
    _playerType = NameOf(type);
    NotifyDataChange();
}

void VBeginnerEventData::ResetStatus() {
    _passedEvents.clear();
    _currentEventId = _gotRewardId = -1;
    _currentEventStartTime = StableTime(-1);
    NotifyDataChange();
}
