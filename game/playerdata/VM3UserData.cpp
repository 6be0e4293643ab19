#include "game/playerdata/VM3UserData.h"

#include "engine/data/Codec.h"
#include "game/activities/lostlevel/VLostLevelData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"

namespace VMatch3 {
VM3UserData::VM3UserData(Ref<VUserData> userData) : SaveRecord(userData) {}

// ---- boosters ----

void VM3UserData::AddBoosterCount(const std::string& booster, int count) {
    _booster[booster] = LimitedSum(GetBoosterCount(booster), count);
    NotifyDataChange();
    BoosterChangeEvent(booster, count);
}

bool VM3UserData::CostBooster(const std::string& booster, int count) {
    if (GetBoosterCount(booster) < count) return false;
    AddBoosterCount(booster, -count);
    return true;
}

bool VM3UserData::ifBoosterUnlimted(const std::string& booster) const {
    return StableTime::Now() < _boosterUnlimitedTimeStamp.Get(booster);
}

std::string VM3UserData::BoosterUnilimtedTime(const std::string& booster) const {
    auto end = _boosterUnlimitedTimeStamp.Find(booster);
    if (!end) return "00:00";
    return GameUtils::DurationToHMSOrDayUnified(static_cast<int>(*end - StableTime::Now()));
}

void VM3UserData::IncreaseBoosterUnlimitedTimeStamp(const std::string& booster, int seconds) {
    if (seconds < 1) return;
    StableTime& end = _boosterUnlimitedTimeStamp[booster];
    end = std::max(end, StableTime::Now()) + seconds;
    NotifyDataChange();
}

// ---- the level that the player is at ----

void VM3UserData::StartLevel(int level) {
    if (level == _failLevel) return;
    _failLevel = level;
    _failCount = _noProtectFailCount = 0;
    _introFinished = false;
    NotifyDataChange();
}

void VM3UserData::LevelFinish(int /*level*/) {
    _failLevel = _failCount = _noProtectFailCount = 0;
    _introFinished = false;
    useLastVersionLevel = false;
    canReplaceLevel = true;
    replaceLevel = "";
    NotifyDataChange();
}

int VM3UserData::IncreaseLevelFail(int level) {
    if (level == _failLevel) {
        ++_failCount;
        ++_failCountTotal;
        NotifyDataChange();
    }
    return _failCount;
}

int VM3UserData::IncreaseNoProtectFail(int level) {
    if (level == _failLevel) {
        ++_noProtectFailCount;
        NotifyDataChange();
    }
    return _noProtectFailCount;
}

void VM3UserData::SetIntroFinished(int level) {
    if (level == _failLevel) {
        _introFinished = true;
        NotifyDataChange();
    }
}

static void tellTesters(int failCount) {
    Send(GameEvents::DebugSetValue::Create("_failCount", std::to_string(failCount)));
}

void VM3UserData::DebugAddFailCount() {
    _failLevel = _userData->GetLevel();
    ++_failCount;
    tellTesters(_failCount);
    NotifyDataChange();
}

void VM3UserData::DebugCleanFailCount() {
    _failCount = 0;
    tellTesters(_failCount);
    NotifyDataChange();
}

// ---- master levels, other files ----

void VM3UserData::IncreateMasterPassed() {
    ++masterLevelPassed;
    _userData->LostLevelData->AddPassLevel(1);
    NotifyDataChange();
}

void VM3UserData::SetMasterFailedLevel(int level) {
    if (_masterFailedLevel != 0) lastMasterFailedLevel = _masterFailedLevel;
    _masterFailedLevel = level;
    NotifyDataChange();
}

void VM3UserData::DebugClearReplaceGroup() {
    replaceLevel = "";
    replaceGroup.Clear();
    NotifyDataChange();
}
}  // namespace VMatch3
