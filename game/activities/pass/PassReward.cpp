/*
 * Sorts a reward by its kind: a portrait goes to ShowPicture, a frame to the subclass's ShowFrame,
 * and the rest to the icon with its amount. ShowSingle turns neither root off, so a used cell
 * needs HideAll before it.
 */
#include "game/activities/pass/PassReward.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ShopCells.h"
#include "game/tables/VGameTableTools.h"

void PassReward::HideAll() {
    rewardRoot->SetActive(false);
    avatarRoot->SetActive(false);
    ShopCells::Show(unlimitedMarked, false);
}

void PassReward::ShowSingle(const VChestRewardItem& reward) {
    const VItemType kind = VUserDataUtils::GetSubType(reward.ItemEntry);
    if (kind == VItemType::HEAD_SCULPTURE) return ShowPicture(VGameTableTools::GetAvatarIconPath(reward.ItemEntry));
    if (kind == VItemType::HEAD_FRAME) return ShowFrame(reward.ItemEntry->Icon);
    rewardRoot->SetActive(true);
    ShopCells::SetSprite(rewardIcon, reward.ItemEntry->Icon);
    rewardNum->text = GameUtils::AmountOf(reward.ItemEntry, reward.Count);
    ShopCells::Show(unlimitedMarked, kind == VItemType::UNLIMITED_BOOSTER);
}

void PassReward::ShowPicture(const std::string& path) {
    avatarRoot->SetActive(true);
    // Without a path the root is still shown, and the image keeps the picture it had.
    if (!path.empty()) GameUtils::ChangeAvatar(path, avatarIcon);
}
