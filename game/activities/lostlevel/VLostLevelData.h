// How many levels the player wins on each of the first seven days on which he plays: others in between don't count. A
// day on which that has fallen far is unsafe; after some such days in a row he is reminded of the game, and rewarded
// when he comes back. Days are dates of the device, as 20240131.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/tables/defs/VTableLostLevelWarning.h"

class VLostLevelData : public SaveRecord<VLostLevelData, OfPlayer> {
public:
    struct PassLvData : SaveRecord<PassLvData> {
        SAVED(int, _num) = 0;  // levels won
        SAVED(int, _dayInt) = -1;
        SAVED(bool, _isUnSafe) = true;
    };
    // The profile that a day's wins fitted.
    struct FlagLvData : SaveRecord<FlagLvData> {
        SAVED(int, _id) = 0;
        SAVED(int, _dayInt) = -1;
    };
    explicit VLostLevelData(Ref<VUserData> userData = nullptr);
    void FromJson(const Json& from);

    int Id() const { return _id; }  // his profile, a row of lost_level_warning; below 1: none
    Row<VTableLostLevelWarning::Entry> Profile() const { return VTableManager::GetLostLevelWarningByID(_id); }

    // ---- recording ----
    Ptr<const PassLvData> InitSameDay();  // begins today, unless it has begun; none once the recording has ended
    void AddPassLevel(int delta);
    const List<PassLvData>& Days() const { return _dailyPassLvDatas; }
    void Clear();
    void ClearRewards();  // forgets what he has received
    SAVED_AS("_isRecordEnd", Tracked<bool>, IsRecordEnd) { _userData };

    // ---- what follows from the days ----
    bool IsCanRegisterNotification() const;  // enough unsafe days in a row, today included
    bool IsCanReceiveReward() const;         // enough unsafe days in a row, today left out

    // ---- the reward of a day, and the gems that it adds to some wins of that day ----
    // isRegress: he is welcomed back from a long absence instead, and wins bring no gems.
    void ReceiveUnSafeReward(int day, bool isRegress);
    bool IsUnSafeRewardClaimed(int day) const { return _unSafeReward.Contains(day); }
    bool IsUnSafeLvBonusClaimed(int day) const;
    void ReceiveUnSafeLvBonus(int day);
    int GetUnSafeLvBonusCount(int day) const;  // wins that still bring gems

private:
    static constexpr int RECORDED_DAYS = 7;
    bool IsRecordedToday() const;
    bool AreUnSafe(int firstDay, int count) const;
    void RefreshData(bool isInit);
    void UpdateId();
    void MoveProfile();
    void FlagToday();
    void UpdateUnSafeState();
    void SendSafeBi(bool isInit) const;

    SAVED(int, _id) = -1;
    SAVED(List<PassLvData>, _dailyPassLvDatas);
    SAVED(List<FlagLvData>, _serialPassLvFlag);  // since the profile has last moved
    SAVED(List<int>, _unSafeReward);             // days whose reward he has had
    SAVED(Dict<int, int>, _unSafeLvBonus);       // wins that have brought the gems, by day
};
