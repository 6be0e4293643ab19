#include "game/social/invitations/VInviteNewerQuestData.h"

#include "engine/data/Codec.h"
#include "game/activities/VActivityHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/social/invitations/VInviteNewerHelper.h"

using Helper = VInviteNewerHelper;

// ---- the period ----

void VInviteNewerQuestData::Init() {
    ResetProgress();
    _timeDontEnough = false;
    _finishDailyQuestTimes = 0;
    PurchaseTimes = 0;
    InviteFinishDailyQuestTotalTimes = 0;
    InvitePurchaseTimes = 0;
    PurchaseMember = false;
    EventDayFirstEnterHome = true;
    BeginWindow();
}

void VInviteNewerQuestData::BeginWindow() {
    const VInviteNewerData& data = *Helper::InviteNewerData();
    auto row = Helper::CurrentInviteEntry();
    if (!row) return;
    const int left = VActivityHelper::GetActivityIdEndCountdown(data.EventId());
    int days = left / GameUtils::ONE_DAY + 1, least = 0;  // all that are left, for who only invites
    if (data.IsBeginner())
        std::tie(days, least) = std::pair(row->DayNew, row->LeastDayNew);
    else if (data.CanReturnPlayer())
        std::tie(days, least) = std::pair(row->DayOld, row->LeastDayOld);
    _activityEndTime = ServerTime::Now() + std::min(left, days * GameUtils::ONE_DAY);
    if (left < least * GameUtils::ONE_DAY) _timeDontEnough = true;
    NotifyDataChange();
}

void VInviteNewerQuestData::ResetProgress() {
    for (auto counts : {&_taskProgress, &_taskDailyFinish, &_taskDailyClaim, &_taskTotalClaim}) counts->Clear();
    NotifyDataChange();
}

// What he has done stays until he comes for its chest; only what was begun begins anew.
void VInviteNewerQuestData::NormalDayRefresh() {
    EventDayFirstEnterHome = true;
    _taskDailyClaim.Clear();
    _taskDailyFinish.Clear();
    for (auto& [id, progress] : _taskProgress)
        if (auto task = VTableManager::GetInviteTaskByID(id); task && task->DailyRefresh == 1 && task->Param > 0)
            progress -= progress % task->Param;
    NotifyDataChange();
    Send<GameEvents::RefreshInviteNewerDialog>();
}

// ---- progress ----

void VInviteNewerQuestData::AddTaskTypeProgress(const std::string& taskType, int count) {
    for (auto task : VTableManager::GetInviteTask().entries)
        if (task->TaskType == taskType && Helper::IsOwnTask(task)) AddTaskProgress(task, count);
}

void VInviteNewerQuestData::AddTaskProgress(Task task, int count) {
    if (task->DailyMaxTime > 0) {
        int& today = _taskDailyFinish[task->Id];
        if (today >= task->Param * task->DailyMaxTime) return;
        today += count;
    }
    int& progress = _taskProgress[task->Id];
    progress += count;
    NotifyDataChange();
    const VInviteNewerData& data = *Helper::InviteNewerData();
    if (progress >= task->Param)
        Send(BiEvents::VGB_InviteTask::Create(data.EventId(), data.InviteId(), std::to_string(task->Id)));
}

bool VInviteNewerQuestData::IsClaimed(Task task) const {
    const bool hasDailyLimit = !Helper::IsInvitersTask(task) && task->DailyMaxTime > 0;
    if (hasDailyLimit && _taskDailyClaim.Get(task->Id, 0) >= task->DailyMaxTime) return true;
    return task->TotalMaxTime > 0 && GetTaskTotalClaim(task) >= task->TotalMaxTime;
}

bool VInviteNewerQuestData::CanClaimReward(Task task) const {
    return _taskProgress.Has(task->Id) && !IsClaimed(task) && GetTaskProgress(task) >= task->Param;
}

void VInviteNewerQuestData::ClaimReward(Task task) {
    if (!CanClaimReward(task)) return;
    _taskProgress[task->Id] -= task->Param;
    ++_taskDailyClaim[task->Id];
    ++_taskTotalClaim[task->Id];
    if (Helper::InviteNewerData()->InviteCodeInput && !Helper::IsInvitersTask(task)) ++_finishDailyQuestTimes;
    NotifyDataChange();
}

// A task is paid once at the end, and for all that was done when its daily limit is below 0.
int VInviteNewerQuestData::TimesAllCanClaim(Task task) const {
    if (!CanClaimReward(task)) return 0;
    if (task->DailyMaxTime >= 0) return 1;
    const int times = task->Param > 0 ? GetTaskProgress(task) / task->Param : 0;
    return task->TotalMaxTime > 0 ? std::min(times, task->TotalMaxTime - GetTaskTotalClaim(task)) : times;
}

List<int> VInviteNewerQuestData::GetChestIdsAllCanClaim() const {
    List<int> chests;
    for (auto& [id, progress] : _taskProgress) {
        auto task = VTableManager::GetInviteTaskByID(id);
        if (task) chests.insert(chests.end(), static_cast<size_t>(TimesAllCanClaim(task)), task->Reward);
    }
    return chests;
}
