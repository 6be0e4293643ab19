#include "game/activities/achievements/VAchievementChestItem.h"

#include "game/activities/quests/VMainDailyQuestRewardCollectDialog.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VAchievementChestItem, "VAchievementChestItem");

void VAchievementChestItem::OnClick() {
    if (!_openable) return ShowBubbleUnlessShown();
    if (_opened) return;
    Send(GameEvents::AchievementChestIsOpen::Create(own([this](bool isAnotherOpen) {
        if (isAnotherOpen) return Log::Info("achievement Chest open");
        Open();
    })));
}

void VAchievementChestItem::Open() {
    Send<GameEvents::AchievementChestSetOpen>();
    Send<GameEvents::DisableManageClick>();  // another tab would end the clip, and the dialog would never come
    PlayOpening("main_manage_achievement_page_chest_ani_click", [chest = _cfg] {
        Send<GameEvents::EnableManageClick>();
        VUIManager::PushDialog<VMainDailyQuestRewardCollectDialog>("Main_Achievement_Reward_Collect_Dialog")
            ->Init(chest);
    });
}
