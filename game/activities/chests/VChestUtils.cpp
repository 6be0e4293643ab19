#include "game/activities/chests/VChestUtils.h"

#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Random.h"

using RandomType = VChestUtils::RandomType;

List<VChestRewardItem> VChestUtils::AllThatMayCome(Chest chest) {
    List<VChestRewardItem> all;
    for (int slot = 0; chest && slot < std::ssize(chest->ItemId); ++slot) AddRewardItem(all, chest, slot);
    return all;
}

List<VChestRewardItem> VChestUtils::Draw(Chest chest, int seed) {
    const List<int> weights(std::begin(chest->Weight), std::end(chest->Weight));
    List<VChestRewardItem> won;
    switch (static_cast<RandomType>(chest->RandomType)) {
        case RandomType::None: return AllThatMayCome(chest);
        case RandomType::Total:
            Log::Info("GameUtils.RandomIndexByWeight, using seed {0}", seed);
            AddRewardItem(won, chest, GameUtils::RandomIndexByWeight(weights, seed));
            break;
        case RandomType::One:
            for (int slot = 0; slot < weights.Count(); ++slot)
                if (GameUtils::RandomIndexByWeight({weights[slot], 100 - weights[slot]}, seed) == 0)
                    AddRewardItem(won, chest, slot);
            break;
    }
    return won;
}

List<VChestRewardItem> VChestUtils::GenerateChestItems(int chestId, int customSeed) {
    Chest chest = VTableManager::GetChestByID(chestId);
    return chest ? Draw(chest, customSeed) : List<VChestRewardItem>();
}

List<VChestRewardItem> VChestUtils::WithoutOwnedLooks(List<VChestRewardItem> items) {
    std::erase_if(items, [](const VChestRewardItem& reward) { return IsOwnedLook(reward.ItemEntry); });
    return items;
}

bool VChestUtils::IsOwnedLook(Row<VTableItem::Entry> item) {
    return GameUtils::IsCollectedHeadFrameByItemEntry(item) || GameUtils::IsCollectedHeadSculptureByItemEntry(item);
}

Dict<int, int> VChestUtils::GetRewards(int chestId, int customSeed) {
    return CountsOf(GenerateChestItems(chestId, customSeed));
}

Dict<int, int> VChestUtils::CountsOf(const List<VChestRewardItem>& items) {
    Dict<int, int> counts;
    for (const VChestRewardItem& item : items) counts[item.ItemEntry->Id] += item.Count;
    return counts;
}

std::optional<VChestRewardItem> VChestUtils::GetChestRewardItem(int index, Chest chest) {
    const int itemId = chest->GetItemIdByIndex(index);
    if (itemId <= 0) return std::nullopt;  // the slot is empty
    if (auto item = VTableManager::GetItemByID(itemId))
        return VChestRewardItem{chest->Id, item, chest->GetNumByIndex(index)};
    Log::Warning("VChestUtils GenerateChestItems chestId {0} item is null", chest->Id);
    return std::nullopt;
}

void VChestUtils::AddRewardItem(List<VChestRewardItem>& list, Chest chest, int index) {
    if (auto reward = GetChestRewardItem(index, chest)) list.push_back(*reward);
}

int VChestUtils::GetChestRewardCount(Chest chest) {
    switch (static_cast<RandomType>(chest->RandomType)) {
        case RandomType::None:
            return static_cast<int>(std::ranges::count_if(chest->ItemId, [](int id) { return id > 0; }));
        case RandomType::Total: return 1;
        default: return 0;
    }
}
