#include "game/activities/beatlevel/VBeatLevelData.h"

#include "engine/data/Codec.h"
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/activities/beginner/VBeginnerEventHelper.h"
#include "game/runtime/Clocks.h"

// ---- a run ----

void VBeatLevelData::Begin(int id, int beatLevelId, ServerTime endTime) {
    _id = id;
    _beatLevelId = beatLevelId;
    _endTime = endTime;
    _state = State::OPEN;
    _passNum = _lastAddNum = 0;
    _lastWin = {};
    _neverOpend = false;
    _gotRewardDic.Clear();
    poped = false;
    NotifyDataChange();
}

void VBeatLevelData::Open(int id, int beatLevelId, bool isNew) {
    if (isNew) return Begin(id, beatLevelId, 0);
    _id = id;
    _state = State::OPEN;
    NotifyDataChange();
}

void VBeatLevelData::OpenLimitTime(int id, int beatLevelId, int duration) {
    Begin(id, beatLevelId, ServerTime::Now() + duration);
}

void VBeatLevelData::Close() {
    _state = State::CLOSE;
    NotifyDataChange();
}

void VBeatLevelData::DebugClose() {
    Begin(0, 0, 0);
    _state = State::CLOSE;
}

void VBeatLevelData::DebugTakePoint() {
    if (_passNum < 1) return;
    const int chest = VBeatLevelHelper::GetBeatLevelIndex(--_passNum);
    if (_gotRewardDic.Get(chest)) _gotRewardDic[chest] = false;
    NotifyDataChange();
}

void VBeatLevelData::PassLevel(int playCount) {
    auto row = VTableManager::GetBeatLevelByID(_beatLevelId);
    if (!row) return;
    const int before = _passNum;
    const bool isFirstTry = playCount <= 1;
    const int points = row->BeatTimePoint[isFirstTry ? 0 : 1];
    _passNum = std::min(before + points, VBeatLevelHelper::GetBeatLevelTotalCount());
    _lastAddNum = _passNum - before;
    _lastWin = {.before = before, .added = _lastAddNum};
    NotifyDataChange();
}

void VBeatLevelData::MarkChestGranted(int chest, const List<VChestRewardItem>& items) {
    _gotRewardDic[chest] = true;
    _lastWin.items = items;
    NotifyDataChange();
}

// ---- its saved form ----

void VBeatLevelData::FromJson(const Json& from) {
    SaveRecord::FromJson(from);
    _lastAddNum = 0;
    ReadOldForm(from);
}

// Once there was a single chest, and newcomers had the first row.
void VBeatLevelData::ReadOldForm(const Json& from) {
    bool gotReward = false;
    if (!engine::readKey(from, "_gotReward", gotReward)) return;
    _gotRewardDic = {{0, gotReward}};
    bool isForNewUser = false;
    if (!engine::readKey(from, "_isForNewUser", isForNewUser) || !isForNewUser) return;
    auto row = VBeatLevelHelper::GetCurrentBeginnerBeatLevelEntry();
    if (row && row->Type == VBeatLevelHelper::BEATLEVEL_NEWER)
        _id = VBeginnerEventHelper::GetEventUniqueId(VBeginnerEventHelper::CurrentEventId());
    _beatLevelId = 1;
}
