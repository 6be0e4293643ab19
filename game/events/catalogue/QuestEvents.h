#pragma once
#include "game/activities/VPeriodState.h"
#include "game/activities/chests/VChestRewardItem.h"
#include "game/events/VGameEvent.h"
#include "game/tables/defs/VTableDailyQuest.h"

DECLARED_ENUM(EAchievementType)

namespace BattlePassProp {
EVENT(State) {
    VPeriodState state{};
    CREATE(state);
};
}  // namespace BattlePassProp

namespace DoublePointEvents {
EVENT(UpdateState){};
}  // namespace DoublePointEvents

namespace VAchievementEvent {
EVENT(AchievementAction) {
    EAchievementType type{};
    int count{}, typeParam{};
    bool notify{};
    MAKER Create(EAchievementType type, int count = 1, int typeParam = 0, bool notify = true) {
        return FILL(type, count, typeParam, notify);
    }
};
EVENT(DiffAchievement){};
EVENT(InitAchievement){};
}  // namespace VAchievementEvent

namespace GameEvents {
// Is a chest being opened? Then nothing else may open one.
EVENT(AchievementChestIsOpen) {
    Callback<bool> callBack;
    CREATE(callBack);
    UNHEARD(callBack(false));
};
EVENT(AchievementChestSetOpen){};
EVENT(AchievementScoreRefresh){};
EVENT(BattlePassAddScore) {
    int addScore{};
    CREATE(addScore);
};
EVENT(BattlePassBuy){};
EVENT(BattlePassEnd){};  // Nobody sends this: a pass ends with its period. It is for who ends one earlier.
EVENT(BattlePassMainDlgDisappeared){};
EVENT(BattlePassResLoadSuccess){};  // Nobody sends this: the button follows the download itself.
EVENT(BattlePassRewardAnimPlayed){};
EVENT(BattlePassUnlockAnimationDone){};
// The paid track adds to the chest.
EVENT(CheckFlyExtraPaidChestReward) {
    List<VChestRewardItem> chestRewardItemList;
    CREATE(chestRewardItemList);
};
EVENT(ClaimAchievement) {
    int achievementId{};
    CREATE(achievementId);
};
EVENT(ClaimAchievementChest) {
    int chestId{};
    bool isWatchVideo{};
    CREATE(chestId, isWatchVideo);
};
EVENT(ClaimBattlePassReward) {
    int rewardLevel{};
    bool isFree{};  // of the free track, else of the paid one
    bool showRewardDialog{};
    Callback<bool, int> callback;  // claimed, and the chest
    CREATE(rewardLevel, isFree, showRewardDialog, callback);
    UNHEARD(callback(false, 0));
};
EVENT(ClaimDailyTaskActivity) {
    int taskId{};
    CREATE(taskId);
};
EVENT(ClaimDailyTaskChest) {
    int chestId{};
    bool isWatchVideo{};
    CREATE(chestId, isWatchVideo);
};
EVENT(ClickBattlePassIcon){};
EVENT(ClickSpecialReward) {
    int rewardLevel{};
    CREATE(rewardLevel);
};
// Is a chest being opened? Then nothing else may open one.
EVENT(DailyChestIsOpen) {
    Callback<bool> callBack;
    CREATE(callBack);
    UNHEARD(callBack(false));
};
EVENT(DailyChestSetOpen){};
EVENT(DailyQuestDialogClose){};
EVENT(DailyQuestNotifyOpen){};
EVENT(DailyQuestShowChestIcon){};
EVENT(DailyTaskActivityRefreshed) {
    bool FromCheck{};
    CREATE(FromCheck);
};
// The player wants to do this task now.
EVENT(DailyTaskFilter) {
    Row<VTableDailyQuest::Entry> cfg;
    CREATE(cfg);
};
// Opens the dialog where the task can be done.
EVENT(DailyTaskGo) {
    Row<VTableDailyQuest::Entry> cfg;
    CREATE(cfg);
};
EVENT(DailyTaskListRefresh) {
    int taskId{};
    CREATE(taskId);
};
EVENT(DailyTaskListRefreshAll){};
EVENT(DailyTaskProgressAccomplished) {
    int taskId{};
    CREATE(taskId);
};
EVENT(DailyTaskProgressAdded) {
    int taskId{};
    int deltaProgress{};
    CREATE(taskId, deltaProgress);
};
// Nobody sends this: all quests count what is added. It is for one that only knows its total.
EVENT(DailyTaskProgressUpdated) {
    int taskId{};
    int taskProgress{};
    CREATE(taskId, taskProgress);
};
EVENT(NotifyDailyTaskChangeFurniture){};
EVENT(OpenBattlePassStartDialog){};  // Nobody sends this: the queue of dialogs opens it. It is for a button that does.
EVENT(PalyAchievementClaimAnim) {
    int achievementId{};
    bool fromMain{};
    CREATE(achievementId, fromMain);
};
// A chest was claimed. Nobody hears this yet: it is for a dialog that shows all of them when it closes.
EVENT(RecordClaimedChest) {
    int chestId{};
    CREATE(chestId);
};
// Nobody sends this: the pass's dialogs follow what is claimed and bought. It is for any other change.
EVENT(RefreshBattlePassUI){};
EVENT(ShowBattlePassBubble) {
    Ref<SceneObject> trans;
    bool showDetail{};
    std::string desc;
    int chestId{}, recordChestId{};
    CREATE(trans, showDetail, desc, chestId, recordChestId);
};
EVENT(ShowDailyTaskDialog){};
}  // namespace GameEvents
