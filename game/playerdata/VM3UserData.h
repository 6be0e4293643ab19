// The player on the board: boosters, streaks of wins and failures, master levels, and what the game has learned from
// them. Levels are given by their ids.
#pragma once
#include "game/playerdata/VM3LevelStatisticsData.h"
#include "game/runtime/Clocks.h"

namespace VMatch3 {
class VM3UserData : public SaveRecord<VM3UserData, OfPlayer> {
public:
    explicit VM3UserData(Ref<VUserData> userData = nullptr);
    NOT_SAVED(Signal<std::string, int>, BoosterChangeEvent);  // which, how many more

    // ---- boosters ----
    int GetBoosterCount(const std::string& booster) const { return _booster.Get(booster); }
    void AddBoosterCount(const std::string& booster, int count);
    bool CostBooster(const std::string& booster, int count);  // false, and nothing else, when there are fewer
    void ClearBoosters() {
        _booster.Clear();
        NotifyDataChange();
    }
    bool IsBoosterUnlocked(const std::string& booster) const { return _boosterUnlock.Get(booster); }
    void UnlockBooster(const std::string& booster) {
        _boosterUnlock[booster] = true;
        NotifyDataChange();
    }
    bool ifBoosterUnlimted(const std::string& booster) const;
    std::string BoosterUnilimtedTime(const std::string& booster) const;
    void IncreaseBoosterUnlimitedTimeStamp(const std::string& booster, int seconds);
    void SetCurrentLevelBoosterUnlimited(const std::string& booster, bool on) {
        _boosterUnlimitedInCurrentLevel[booster] = on;
    }
    bool IfBoosterUnlimitedInCurrentLevel(const std::string& booster) const {
        return _boosterUnlimitedInCurrentLevel.Get(booster);
    }

    // ---- the level that the player is at: every try counts until it is won ----
    void StartLevel(int level);
    void LevelFinish(int level);
    int IncreaseLevelFail(int level);
    int IncreaseNoProtectFail(int level);
    int GetPlayCount(int level) const { return level == _failLevel ? _failCount : 0; }
    int GetNoProtectFaillCount(int level) const { return level == _failLevel ? _noProtectFailCount : 0; }
    void SetIntroFinished(int level);
    bool IsIntroFinished(int level) const { return level == _failLevel && _introFinished; }
    void DebugAddFailCount();
    void DebugCleanFailCount();

    // ---- wins in a row ----
    void IncreaseWinCount() {
        ++_winCount;
        --_failCountTotal;  // the start had counted this try as a failure
        NotifyDataChange();
    }
    void ClearComboWin() {
        _winCount = 0;
        NotifyDataChange();
    }
    int GetWinCount() const { return _winCount; }
    int GetFailCountTotal() const { return _failCountTotal; }

    float GetAbility() const { return _ability; }
    void SetAbility(float ability) {
        _ability = ability;
        NotifyDataChange();
    }

    // ---- master levels ----
    void PassMasterLevel(int /*levelId*/) {
        ++currentMasterLevelIndex;
        NotifyDataChange();
    }
    void ClearMasterLevels() {
        currentMasterLevelIndex = 0;
        NotifyDataChange();
    }
    void IncreateMasterPassed();
    int masterFailedLevel() const { return _masterFailedLevel; }
    void SetMasterFailedLevel(int level);

    // ---- other files in place of a level's, by their groups ----
    int GetReplaceGroupLevelIndex(int groupId) const { return replaceGroup.Get(groupId, -1); }
    void AddReplaceGroup(int groupId, int index) {
        replaceGroup[groupId] = index;
        NotifyDataChange();
    }
    void DebugClearReplaceGroup();

    // In the order of the save.
    SAVED_AS("_statisticsInfo", VM3LevelStatisticsData, statisticsInfo) { _userData };

private:
    SAVED(Dict<std::string, int>, _booster);
    SAVED(Dict<std::string, bool>, _boosterUnlock);
    SAVED(Dict<std::string, StableTime>, _boosterUnlimitedTimeStamp);  // until then
    SAVED(int, _failLevel) = 0;
    SAVED(int, _failCount) = 0;
    SAVED(int, _failCountTotal) = 0;
    SAVED(int, _noProtectFailCount) = 0;  // those that cost no energy
    SAVED(bool, _introFinished) = false;
    SAVED(int, _winCount) = 0;
    SAVED(float, _ability) = 0;

public:
    SAVED_AS("_clickedM3Speed", Tracked<bool>, clickedM3Speed) { _userData };
    SAVED_AS("_useLastVersionLevel", Tracked<bool>, useLastVersionLevel) { _userData };
    SAVED_AS("_currentMasterLevelIndex", int, currentMasterLevelIndex) = 0;
    SAVED_AS("_masterLevelPassed", int, masterLevelPassed) = 0;

private:
    SAVED(int, _masterFailedLevel) = 0;

public:
    SAVED_AS("_lastMasterFailedLevel", int, lastMasterFailedLevel) = 0;
    SAVED_AS("_canReplaceLevel", bool, canReplaceLevel) = false;
    SAVED_AS("_replaceLevel", Tracked<std::string>, replaceLevel) { _userData };  // empty: the level's own
    using Indices = Dict<int, int>;
    SAVED_AS("_replaceGroup", Indices, replaceGroup);
    SAVED_AS("_left0MoveNum", Tracked<int>, left0MoveNum) { _userData };  // levels won with the last move
    SAVED_AS("_lastBoosterRecommendLevel", Tracked<int>, LastBoosterRecommendLevel) { _userData };
    SAVED_AS("_LastRecommendTime", Tracked<StableTime>, LastRecommendTime) { _userData };

private:
    NOT_SAVED(Dict<std::string, bool>, _boosterUnlimitedInCurrentLevel);
};
}  // namespace VMatch3
