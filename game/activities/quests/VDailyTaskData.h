// The quests of the day, the points that they have paid today and this week, and the chests opened for those.
// Days and weeks are those of the device. An id without a row raises an error.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"
#include "game/tables/defs/VTableDailyQuest.h"

class VDailyTaskData : public SaveRecord<VDailyTaskData, OfPlayer> {
public:
    explicit VDailyTaskData(Ref<VUserData> userData = nullptr);
    bool isDailyTaskAvailable() const;

    // ---- the turn of the day ----
    bool IsDayOver() const;
    bool IsWeekOver() const;
    bool CheckTaskRefresh();  // whether it has reset
    void RefreshDailyTask(bool firstTimeOfWeek);
    void ForgetEarlierDays() { _earlierDays.clear(); }  // for testers
    static LocalDate NextLocalDailyRefreshDate();
    static LocalDate NextLocalWeeklyRefreshDate();

    // ---- quests ----
    int GetProgress(int taskId) const;           // at most its target
    bool SetProgress(int taskId, int progress);  // whether that has accomplished it
    bool AddProgress(int taskId, int delta) { return SetProgress(taskId, GetProgress(taskId) + delta); }
    bool IsDailyTaskAcommplished(int taskId) const;
    bool IsDailyTaskClaimed(int taskId) const { return _claimedDailyTasks.Contains(taskId); }
    bool ClaimDailyActivity(int taskId);  // whether its points were due
    List<Row<VTableDailyQuest::Entry>> GetAllNotifyActivityUnclaimed() const;
    bool HasLeftActivitiesUnclaimed() const { return !GetAllNotifyActivityUnclaimed().empty(); }

    // ---- points and chests ----
    void AddActivity(int delta);
    int DailyActivity() const { return _dailyActivity; }
    int WeeklyActivity() const { return _weeklyActivity; }
    bool IsDailyChestOpenable(int chestId) const;
    bool IsWeeklyChestOpenable(int chestId) const;
    bool IsDailyChestOpened(int chestId) const { return _openedDailyChests.Contains(chestId); }
    bool IsWeeklyChestOpened(int chestId) const { return _openedWeeklyChests.Contains(chestId); }
    bool ClaimDailyChest(int chestId) {
        return IsDailyChestOpenable(chestId) && MarkOpened(_openedDailyChests, chestId);
    }
    bool ClaimWeeklyChest(int chestId) {
        return IsWeeklyChestOpenable(chestId) && MarkOpened(_openedWeeklyChests, chestId);
    }
    bool IsChestWaiting(Row<VTableQuestActivityReward::Entry> chest) const;  // openable, and not opened
    bool HasChestUnclaimed() const;
    bool IsSmallestDailyChestOpenable() const;
    bool HasUnclaimedRewardIncludingChestAndActivity() const {
        return HasLeftActivitiesUnclaimed() || HasChestUnclaimed();
    }

    // For a reminder so many seconds ahead: false when the game's day turns before it, which need not be the device's.
    bool IsSmallestDailyChestOpenableInFuture(int timeDeltaInSeconds) const;
    bool HasUnclaimedRewardIncludingChestAndActivityInFuture(int timeDeltaInSeconds) const;

private:
    LocalDate Day() const;  // the one whose quests these are
    List<VDailyTaskData> EarlierDaysOfThisWeek() const;
    void KeepWhatTheWeekHasBrought(const VDailyTaskData& earlier);
    bool MarkOpened(List<int>& opened, int chestId);

    SAVED(PhoneTime, _lastTimeRefreshDailyTask);
    SAVED(int, _date) = 0;  // the day of the quests, 20240309: the same in all time zones; 0 in older saves
    SAVED(Dict<int, int>, _progress);
    SAVED(int, _dailyActivity) = 0;
    SAVED(int, _weeklyActivity) = 0;
    SAVED(List<int>, _openedDailyChests);
    SAVED(List<int>, _openedWeeklyChests);
    SAVED(List<int>, _claimedDailyTasks);
    SAVED(List<std::string>, _earlierDays);  // set aside, since the phone's date may go back
};
