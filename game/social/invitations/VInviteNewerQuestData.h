// The tasks of a period: for who invites, and for who was invited or has come back.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/runtime/Clocks.h"
#include "game/tables/defs/VTableInviteTask.h"

class VInviteNewerQuestData : public SaveRecord<VInviteNewerQuestData, OfPlayer> {
public:
    using SaveRecord::SaveRecord;
    using Task = Row<VTableInviteTask::Entry>;

    void Init();         // a new period
    void BeginWindow();  // the days that an invited or returned player has, within it
    void ResetProgress();
    void NormalDayRefresh();
    ServerTime ActivityEndTime() const { return _activityEndTime; }
    bool TimeDontEnough() const { return _timeDontEnough; }  // the period ends too soon for his tasks

    // ---- progress ----
    void AddTaskTypeProgress(const std::string& taskType, int count);
    int GetTaskProgress(Task task) const { return _taskProgress.Get(task->Id, 0); }
    int GetTaskTotalClaim(Task task) const { return _taskTotalClaim.Get(task->Id, 0); }
    bool IsClaimed(Task task) const;       // as often as he may, or may today
    bool CanClaimReward(Task task) const;  // also when its days are over: he has done it
    void ClaimReward(Task task);           // its chest is the caller's business
    bool HasReward() const { return !GetChestIdsAllCanClaim().empty(); }
    List<int> GetChestIdsAllCanClaim() const;

    SAVED_AS("_purchaseTimes", Tracked<int>, PurchaseTimes) { _userData, -1 };  // read by who has invited him
    SAVED_AS("_inviteFinishDailyQuestTotalTimes", Tracked<int>, InviteFinishDailyQuestTotalTimes) { _userData, -1 };
    SAVED_AS("_invitePurchaseTimes", Tracked<int>, InvitePurchaseTimes) { _userData, -1 };
    SAVED_AS("_purchaseMember", Tracked<bool>, PurchaseMember) { _userData };
    SAVED_AS("_eventDayFirstEnterHome", Tracked<bool>, EventDayFirstEnterHome) { _userData };

private:
    void AddTaskProgress(Task task, int count);
    int TimesAllCanClaim(Task task) const;

    SAVED(Dict<int, int>, _taskProgress);     // not paid yet
    SAVED(Dict<int, int>, _taskDailyFinish);  // progress of today, where that has a limit
    SAVED(Dict<int, int>, _taskDailyClaim);
    SAVED(Dict<int, int>, _taskTotalClaim);
    SAVED(ServerTime, _activityEndTime) { -1 };
    SAVED(int, _finishDailyQuestTimes) = -1;  // read by who has invited him
    SAVED(bool, _timeDontEnough) = false;
};
