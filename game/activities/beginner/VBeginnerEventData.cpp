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
    SetCurrentEventStartTime(StableTime::Now());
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

// ---- how long it runs ----
void VBeginnerEventData::SetCurrentEventStartTime(StableTime time) {
    _currentEventStartTime = time;
    _startOnServer = 0;
    NoteStartOnServer();
    NotifyDataChange();
}

void VBeginnerEventData::NoteStartOnServer() {
    if (!HasRunningEvent() || _startOnServer > 0 || !VTimeUtils::IsGetServerTime()) return;
    _startOnServer = ServerTime::Now() - (StableTime::Now() - _currentEventStartTime);
    NotifyDataChange();
}

int VBeginnerEventData::SecondsLeft() const {
    auto row = VTableManager::GetBeginnerEventByID(_currentEventId);
    if (!row) return 0;
    if (row->LastTime == 0) return INT32_MAX;
    const bool isKnown = VTimeUtils::IsGetServerTime() && _startOnServer > 0;
    const int passed = isKnown ? ServerTime::Now() - _startOnServer : StableTime::Now() - _currentEventStartTime;
    return std::max(0, row->LastTime * VTimeUtils::One_Day_Second - passed);
}

void VBeginnerEventData::KeepForLogin() {
    if (!Clocks::AreCertain() && _beforeEarlyEnd.empty()) _beforeEarlyEnd = ToJsonString();
}

bool VBeginnerEventData::TakeBackEarlyEnd() {
    if (_beforeEarlyEnd.empty() || !VTimeUtils::IsGetServerTime()) return false;
    const std::string before = std::exchange(_beforeEarlyEnd, {});
    VBeginnerEventData earlier;
    earlier.FromJsonString(before);
    const bool goesOn = earlier.SecondsLeft() > 0;
    if (goesOn) {
        const int claimed = _gotRewardId;
        FromJsonString(before);
        _gotRewardId = std::max(_gotRewardId, claimed);
    }
    NotifyDataChange();
    return goesOn;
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
