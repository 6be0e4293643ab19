#include "game/activities/quests/VDailyTaskChestItem.h"

#include "game/activities/quests/VMainDailyQuestRewardCollectDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VDailyTaskChestItem, "VDailyTaskChestItem");

bool VDailyTaskChestItem::IsRvAvailable() const { return VMainDailyQuestRewardCollectDialog::IsRvAvailable(_cfg); }

void VDailyTaskChestItem::OnClick() {
    if (!_openable) return ShowBubbleUnlessShown();
    if (_opened) return GameUtils::Prompt("TID_CODE_QUEST_REWARD_TIPS");
    Send(GameEvents::DailyChestIsOpen::Create(own([this](bool isAnotherOpen) {
        if (!isAnotherOpen) Open();
    })));
}

void VDailyTaskChestItem::Open() {
    Send<GameEvents::DailyChestSetOpen>();
    Send<GameEvents::DisableManageClick>();
    PlayOpening("UI_Daily_quest_chest_click", [chest = _cfg] {
        Send<GameEvents::EnableManageClick>();
        VUIManager::PushDialog<VMainDailyQuestRewardCollectDialog>("Main_Daily_Quest_Reward_Collect_Dialog")
            ->Init(chest);
    });
}
