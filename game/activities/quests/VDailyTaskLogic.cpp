#include "game/activities/quests/VDailyTaskLogic.h"

#include "game/activities/achievements/EAchievementType.h"
#include "game/activities/quests/PageRewards.h"
#include "game/activities/quests/VDailyTaskData.h"
#include "game/activities/quests/VMainDailyQestNotificationDialog.h"
#include "game/level/modes/LevelStart.h"
#include "game/playerdata/CloudNotes.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/profile/VMainManageDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

LOGIC(VDailyTaskLogic, 270);

namespace {
VDailyTaskData& questRecord() { return *VUserData::Current()->dailyTaskData; }

void reportQuest(int taskId, const char* reason, int pointsBefore) {
    auto quest = VTableManager::GetDailyQuestByID(taskId);
    auto item = VTableManager::GetItemByID(quest->RewardItem1);
    const int gems = item && VUserDataUtils::GetSubType(item) == VItemType::GEM ? quest->RewardItemNum1 : 0;
    const int today = questRecord().DailyActivity();
    Send(BiEvents::VGB_SendDailyQuestBi::Create(taskId, quest->Type, reason, pointsBefore, today, gems, today,
                                                questRecord().WeeklyActivity()));
}

void openDialogOfQuest(Row<VTableDailyQuest::Entry> quest) {
    if (auto dialog = VUIManager::PushDialog<VGameDialogBase>(quest->RelevantDialog))
        dialog->InitForDailyTask(quest->Id);
}

// After the last level of the road the play button knows which one comes next.
void openLevelOfQuest(Row<VTableDailyQuest::Entry> quest) {
    if (VUserData::IsM3Finished())
        VGameStartButton::PrepareNextLevel();
    else
        openDialogOfQuest(quest);
}
}  // namespace

void VDailyTaskLogic::registerEvents() {
    OfferNotice(this, Notice::Quest, &ShowFinishedQuests);
    Listen(VUserData::Current()->GemChangedEvent, [](int64_t change) {
        if (change < 0) CountQuest(VDailyTaskType::UseBoosterOrDiamonds);
    });
}

// ---- counting ----

// A progress that is set is not reported to analytics, unlike one that is added.
void VDailyTaskLogic::SetTaskProgress(int taskId, int progress) {
    if (!questRecord().isDailyTaskAvailable()) return;
    if (questRecord().SetProgress(taskId, progress)) Send(GameEvents::DailyTaskProgressAccomplished::Create(taskId));
    Send(GameEvents::DailyTaskListRefresh::Create(taskId));
}

void VDailyTaskLogic::AddTaskProgress(int taskId, int delta) {
    if (!questRecord().isDailyTaskAvailable()) return;
    if (questRecord().AddProgress(taskId, delta)) {
        Send(GameEvents::DailyTaskProgressAccomplished::Create(taskId));
        reportQuest(taskId, "success", questRecord().DailyActivity());
    }
    Send(GameEvents::DailyTaskListRefresh::Create(taskId));
}

void VDailyTaskLogic::On(GameEvents::WatchRvSuccess&) {
    CountQuest(VDailyTaskType::WatchRvSuccess);
    Send(VAchievementEvent::AchievementAction::Create(EAchievementType::WatchRV));
}

void VDailyTaskLogic::On(PopDialogEvents::PopCondition& e) {
    if (e.condition != VPopCondition::enter_home) return;
    UpdateCheckTaskRefresh();
    _eachSecond.Stop();
    _eachSecond = Repeat(1, [] { UpdateCheckTaskRefresh(); });
}

// The chest whose contents he is looking at is still of the day before.
static bool isOpeningChest() { return bool(VUIManager::FindDialogByName("Main_Daily_Quest_Reward_Collect_Dialog")); }

void VDailyTaskLogic::UpdateCheckTaskRefresh() {
    if (isOpeningChest() || !questRecord().IsDayOver()) return;
    if (questRecord().isDailyTaskAvailable()) NotAsPlay([] { PayWhatIsLeft(); });
    questRecord().CheckTaskRefresh();
    Send<GameEvents::DailyTaskListRefreshAll>();
    Send(GameEvents::DailyTaskActivityRefreshed::Create(false));
}

// ---- paying ----

// The day may have ended over a level, or while he was away. Chests of the week wait until that is over.
void VDailyTaskLogic::PayWhatIsLeft() {
    for (auto quest : questRecord().GetAllNotifyActivityUnclaimed()) ClaimDailyTask(quest->Id);
    const bool isWeekOver = questRecord().IsWeekOver();
    for (auto chest : VTableManager::GetQuestActivityReward().entries) {
        const bool goes = chest->Type == "daily" || isWeekOver;
        if (goes && questRecord().IsChestWaiting(chest) && VGameTableTools::IsQuestActivityReward(chest))
            ClaimChest(chest->Id, false);
    }
}

void VDailyTaskLogic::ClaimDailyTask(int taskId) {
    const int pointsBefore = questRecord().DailyActivity();
    if (!questRecord().ClaimDailyActivity(taskId)) return;
    Send(GameEvents::DailyTaskListRefresh::Create(taskId));
    Send(GameEvents::DailyTaskActivityRefreshed::Create(false));
    auto quest = VTableManager::GetDailyQuestByID(taskId);
    if (VTableManager::GetItemByID(quest->RewardItem1)) {
        GrantOnPage(quest->RewardItem1, quest->RewardItemNum1, "daily_quest");
        Send(GameEvents::PlaySound::Create("ui_questreward"));
    }
    reportQuest(taskId, "finish", pointsBefore);
}

void VDailyTaskLogic::On(GameEvents::ClaimDailyTaskChest& e) {
    OnClaimDialogClosed();
    ClaimChest(e.chestId, e.isWatchVideo);
}

void VDailyTaskLogic::ClaimChest(int chestId, bool isDoubleReward) {
    auto chest = VTableManager::GetQuestActivityRewardByID(chestId);
    const bool isDaily = chest->Type == "daily";
    const bool isClaimed = isDaily ? questRecord().ClaimDailyChest(chestId)
                                   : chest->Type == "weekly" && questRecord().ClaimWeeklyChest(chestId);
    if (!isClaimed) return;
    const std::string slot = isDaily ? "daily_activity" : "weekly_activity";
    const Dict<int, int> granted = GrantPointChest(chest, isDoubleReward, slot);
    Send(GameEvents::DailyTaskActivityRefreshed::Create(false));
    Send(BiEvents::VGB_SendChestOpenBi::Create(slot, chestId, BiEvents::BiText(), VUserData::Current()->GetGems(),
                                               granted));
}

// ---- the page ----

void VDailyTaskLogic::ShowDailyTaskDialog() { VMainManageDialog::Open(VManageTab::Quest); }

void VDailyTaskLogic::On(GameEvents::NewFeatureShown& e) {
    if (e.entry->Id == "daily_quest") ShowDailyTaskDialog();
}

void VDailyTaskLogic::On(GameEvents::DailyQuestDialogClose&) {
    OnClaimDialogClosed();
    Send(GameEvents::CheckShowNotificationDialog::Create(RequestNotificationType::DailyTask, {}));
}

void VDailyTaskLogic::On(GameEvents::DailyTaskGo& e) {
    auto quest = e.cfg;
    if (GameUtils::IsConfigStringNull(quest->RelevantDialog)) return;
    if (quest->RelevantDialog == "Main_Brand_System_Dialog")
        Send(BrandEvents::TryOpenBrandDialog::Open());
    else if (quest->RelevantDialog != "Game_Start_Dialog")
        openDialogOfQuest(quest);
    else if (VMatch3::LevelStart::HasEnergy())
        VGameStartButton::PrepareNextLevel();
    else
        Send(GameEvents::ShowEnergyDialog::Create(loose([quest] { openLevelOfQuest(quest); })));
}

// ---- the notice ----

void VDailyTaskLogic::On(GameEvents::MainDialogClick&) { VMainDailyQestNotificationDialog::PopDialog(); }

bool VDailyTaskLogic::ShowFinishedQuests() {
    if (!questRecord().isDailyTaskAvailable()) return false;
    const auto finished = questRecord().GetAllNotifyActivityUnclaimed();
    if (finished.empty()) return false;
    VUIManager::PushDialog<VMainDailyQestNotificationDialog>(VMainDailyQestNotificationDialog::TemplateName)
        ->Init(finished, static_cast<float>(VGameRuntime::GameConfig()->DailyQuestUiDisplay));
    NotAsPlay([&finished] {
        for (auto quest : finished) ClaimDailyTask(quest->Id);
    });
    Send(GameEvents::DailyTaskActivityRefreshed::Create(true));
    return true;
}
