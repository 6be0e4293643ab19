#include "game/activities/quests/PageRewards.h"

void GrantOnPage(int itemId, int count, const std::string& slot) {
    FlyingReward::Grant(itemId, count, slot);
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
