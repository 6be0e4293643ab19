#include "game/activities/chests/ChestRewards.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

ChestRewards::Items ChestRewards::Of(Row<VTableQuestActivityReward::Entry> pointChest) {
    constexpr int pairs = 6;
    Items items;
    for (int i = 0; i < pairs; ++i) {
        auto item = VTableManager::GetItemByID(pointChest->GetRewardItemByIndex(i));
        const int count = pointChest->GetRewardItemNumByIndex(i);
        if (item && count > 0) items.push_back({.ItemEntry = item, .Count = count});
    }
    return items;
}

void ChestRewards::Grant(const Items& items, const std::string& slot) {
    for (const VChestRewardItem& item : items)
        FlyingReward::Grant(item.ItemEntry->Id, item.Count, slot, item.fromChestId);
}

FlyingReward ChestRewards::FlightOf(const VChestRewardItem& item) {
    return {VUserDataUtils::GetSubType(item.ItemEntry), item.ItemEntry->Id, item.Count};
}

void ChestRewards::FlyOneByOne(const Items& items, double secondsUntilFirst) {
    constexpr double between = 0.1;
    for (int i = 0; i < items.Count(); ++i)
        RoutineExtensions::DoDelay(loose([reward = FlightOf(items[i]), from = VUserDataUtils::GetAddItemPosOffset(i)] {
                                       reward.FlyAndRelease(from);
                                   }),
                                   secondsUntilFirst + between * i);
}

void ChestRewards::FillCells(const Items& items, const Ref<VSimpleRewardItem>& cellTemplate,
                             const Ref<SceneObject>& parent) {
    for (const VChestRewardItem& item : items)
        VSimpleRewardItemExtension::Create(cellTemplate, parent)->Init(item.ItemEntry->Id, item.Count);
}
