#include "game/activities/quests/PageRewards.h"

#include "game/ui/VUIManager.h"

void GrantOnPage(int itemId, int count, const std::string& slot) {
    const List<FlyingReward> reward{FlyingReward::Grant(itemId, count, slot)};
    if (auto pages = VUIManager::FindDialogByName("Main_Manage_Dialog"))
        ChestRewards::FlyAfter(pages, reward);
    else
        ChestRewards::FlyOneByOne(reward, 0);
    Send(GameEvents::ManageDialogStoreReward::Create(itemId, count));
}

Dict<int, int> GrantPointChest(Row<VTableQuestActivityReward::Entry> chest, bool isDoubled, const std::string& slot) {
    Dict<int, int> granted;
    for (const VChestRewardItem& item : ChestRewards::Of(chest)) {
        const int count = item.Count * (isDoubled ? 2 : 1);
        GrantOnPage(item.ItemEntry->Id, count, slot);
        granted[item.ItemEntry->Id] += count;
    }
    return granted;
}
