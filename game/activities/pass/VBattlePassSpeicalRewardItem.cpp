#include "game/activities/pass/VBattlePassSpeicalRewardItem.h"

#include "game/activities/chests/VChestUtils.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VBattlePassSpeicalRewardItem, "VBattlePassSpeicalRewardItem");

void VBattlePassSpeicalRewardItem::Init(int level) {
    _rewardLevel = level;
    const bool isClaimed = VBattlePassHelper::EventData()->IsRewardClaimed(level, false);
    VLocalizeLabel::SetText(
        desc, isClaimed ? "TID_CODE_BATTLE_PASS_PAID_CHEST_GET" : "TID_CODE_BATTLE_PASS_PAID_CHEST_SHOW", level);
    HideAll();

    auto pass = VBattlePassHelper::GetBattlePassEntry();
    auto row = pass ? VBattlePassHelper::GetBattlePassLevelEntry(pass->Id, level) : nullptr;
    if (!row) return;
    const int chestId = VBattlePassHelper::ChestOf(row, false);
    const auto rewards = VChestUtils::AllThatMayCome(VTableManager::GetChestByID(chestId));
    if (rewards.Count() == 1) return ShowSingle(rewards[0]);
    if (rewards.empty()) return;
    rewardRoot->SetActive(true);
    rewardNum->text = "";
    VGameTableTools::ShowChestIcon(isClaimed, chestId, rewardIcon, false);
}

void VBattlePassSpeicalRewardItem::ShowPicture(const std::string& path) {
    PassReward::ShowPicture(path);
    avatarFrame->SetActive(true);
}

// A frame stands in the place of the portrait.
void VBattlePassSpeicalRewardItem::ShowFrame(const std::string& path) {
    PassReward::ShowPicture(path);
    avatarFrame->SetActive(false);
}
