#include "game/activities/pass/VBattlePassSpeicalRewardItem.h"

#include "game/activities/chests/VChestUtils.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ShopCells.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VBattlePassSpeicalRewardItem, "VBattlePassSpeicalRewardItem");

void VBattlePassSpeicalRewardItem::Init(int level) {
    _rewardLevel = level;
    const bool isClaimed = VBattlePassHelper::EventData()->IsRewardClaimed(level, false);
    VLocalizeLabel::SetText(
        desc, isClaimed ? "TID_CODE_BATTLE_PASS_PAID_CHEST_GET" : "TID_CODE_BATTLE_PASS_PAID_CHEST_SHOW", level);
    GameUtils::DeleteAvatarTemplate(avatarIcon->object);
    avatarIcon->SetEnabled(true);
    for (auto& node : {rewardRoot, avatarRoot, avatarFrame}) node->SetActive(false);  // of the level before
    ShopCells::Show(unlimitedMarked, false);

    auto pass = VBattlePassHelper::GetBattlePassEntry();
    auto row = pass ? VBattlePassHelper::GetBattlePassLevelEntry(pass->Id, level) : nullptr;
    if (!row) return;
    const auto rewards = VChestUtils::AllThatMayCome(VTableManager::GetChestByID(row->ChestPaidId));
    if (rewards.Count() == 1) return ShowSingle(rewards[0]);
    if (rewards.empty()) return;
    rewardRoot->SetActive(true);
    rewardNum->text = "";
    VGameTableTools::ShowChestIcon(isClaimed, row->ChestPaidId, rewardIcon, false);
}

void VBattlePassSpeicalRewardItem::ShowSingle(const VChestRewardItem& reward) {
    const VItemType kind = VUserDataUtils::GetSubType(reward.ItemEntry);
    if (kind == VItemType::HEAD_SCULPTURE || kind == VItemType::HEAD_FRAME) {
        const bool isPicture = kind == VItemType::HEAD_SCULPTURE;
        avatarRoot->SetActive(true);
        avatarFrame->SetActive(isPicture);
        if (!isPicture)
            ShopCells::SetSprite(avatarIcon, reward.ItemEntry->Icon);
        else if (std::string picture = VGameTableTools::GetAvatarIconPath(reward.ItemEntry); !picture.empty())
            GameUtils::ShowAvatar(picture, avatarIcon);
        return;
    }
    rewardRoot->SetActive(true);
    ShopCells::SetSprite(rewardIcon, reward.ItemEntry->Icon);
    rewardNum->text = GameUtils::AmountOf(reward.ItemEntry, reward.Count);
    ShopCells::Show(unlimitedMarked, kind == VItemType::UNLIMITED_BOOSTER);
}
