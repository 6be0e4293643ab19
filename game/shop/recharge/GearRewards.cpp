#include "game/shop/recharge/GearRewards.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ShopCells.h"

TYPE_NAME(VMainTotalRechargeRewardItem, "VMainTotalRechargeRewardItem");

static std::string hoursOrMinutes(int seconds) {
    if (seconds % GameUtils::ONE_HOUR == 0) return ShopCells::WholeHours(seconds);
    return GameUtils::Localization("TID_CODE_MINUTE", seconds / GameUtils::ONE_MINUTE);
}

GearRewards::GearRewards(const List<VRewardData>& rewards) {
    for (const VRewardData& reward : rewards)
        if (VUserDataUtils::GetSubType(reward.Item) == VItemType::FURNITURE) furnitureId = reward.Item->Id;
    for (const VRewardData& reward : rewards) {
        const VItemType kind = VUserDataUtils::GetSubType(reward.Item);
        const bool isTime = kind == VItemType::UNLIMITED_ENERGY || kind == VItemType::UNLIMITED_BOOSTER;
        if (isTime && furnitureId == 0)
            unlimitedSeconds = reward.Count;
        else if (kind != VItemType::FURNITURE)
            cells.push_back(reward);
    }
}

void GearRewards::Show(const Ref<VSimpleRewardItem>& cellPattern, const Ref<Text>& minutes) const {
    cellPattern->object->SetActive(false);
    for (const VRewardData& reward : cells)
        ShopCells::Add(cellPattern->object)->Get<VSimpleRewardItem>()->Init(reward.Item->Id, reward.Count);
    minutes->object->SetActive(unlimitedSeconds > 0);
    minutes->text = hoursOrMinutes(unlimitedSeconds);
}

void VMainTotalRechargeRewardItem::Init(int itemId, int count) {
    auto item = VTableManager::GetItemByID(itemId);
    const bool isCode = VUserDataUtils::GetSubType(item) == VItemType::INKIND_CODE;
    ShopCells::SetText(txtCount, isCode ? item->Title : ShopCells::AmountOf({item, count}, hoursOrMinutes));
    ShopCells::SetSprite(imgIcon, item->Icon);
}
