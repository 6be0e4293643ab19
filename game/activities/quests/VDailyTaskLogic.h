// Counts what the player does for the daily quests, pays them when the home is calm, and opens their chests.
#pragma once
#include "game/activities/chests/OpensOneChest.h"
#include "game/activities/quests/CountQuest.h"

class VDailyTaskLogic : public OpensOneChest<GameEvents::DailyChestSetOpen, GameEvents::DailyChestIsOpen> {
public:
    static void SetTaskProgress(int taskId, int progress);
    static void AddTaskProgress(int taskId, int delta);
    static void ClaimDailyTask(int taskId);
    static void ClaimChest(int chestId, bool isDoubleReward);
    static void ShowDailyTaskDialog();

private:
    void registerEvents() override;

    // ---- counting ----
    ON(GameEvents::DailyTaskProgressUpdated, e) { SetTaskProgress(e.taskId, e.taskProgress); }
    ON(GameEvents::DailyTaskProgressAdded, e) { AddTaskProgress(e.taskId, e.deltaProgress); }
    ON(GameEvents::WatchRvSuccess);
    ON(GameEvents::NotifyDailyTaskChangeFurniture) { CountQuest(VDailyTaskType::ChangeFurniture); }
    ON(BrandEvents::BrandSendEnergy, e) { CountQuest(VDailyTaskType::SendBrandEnergy, e.Count); }
    ON(PopDialogEvents::PopCondition, e);
    static void UpdateCheckTaskRefresh();
    static void PayWhatIsLeft();

    // ---- the page ----
    ON(GameEvents::ShowDailyTaskDialog) { ShowDailyTaskDialog(); }
    ON(GameEvents::DailyQuestNotifyOpen) { ShowDailyTaskDialog(); }
    ON(GameEvents::NewFeatureShown, e);
    ON(GameEvents::ClaimDailyTaskActivity, e) { ClaimDailyTask(e.taskId); }
    ON(GameEvents::ClaimDailyTaskChest, e);
    ON(GameEvents::DailyTaskGo, e);
    ON(GameEvents::DailyQuestDialogClose);

    // ---- the notice ----
    ON(GameEvents::MainDialogClick);
    static bool ShowFinishedQuests();

    RoutineHandle _eachSecond;
};
