#include "game/shop/membership/MembershipRewards.h"

#include <span>

static List<VRewardData> rewardsOfColumns(std::span<const int> itemIds, std::span<const int> counts) {
    List<VRewardData> rewards;
    for (size_t i = 0; i < itemIds.size(); ++i)
        if (auto item = VTableManager::GetItemByID(itemIds[i]); item && counts[i] >= 1)
            rewards.push_back({item, counts[i]});
    return rewards;
}

List<VRewardData> MembershipRewards::Daily(Row<VTableMembership::Entry> membership) {
    return rewardsOfColumns(membership->PerDayItemId, membership->PerDayItemNum);
}

List<VRewardData> MembershipRewards::Once(Row<VTableMembership::Entry> membership) {
    return rewardsOfColumns(membership->OnceRewardItemId, membership->OnceRewardItemNum);
}
