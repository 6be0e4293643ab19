// The one place where a chest becomes a list of rewards. Granting them is the caller's business.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/tables/defs/VTableChest.h"

class VChestUtils {
public:
    using VChestRewardItem = ::VChestRewardItem;
    using Chest = Row<VTableChest::Entry>;
    enum class RandomType {
        None,   // every slot
        Total,  // one of them, by weight
        One     // each with its weight as percent
    };

    // A seed repeats the draw, and is the same for every slot; -1 is none.
    static List<VChestRewardItem> GenerateChestItems(int chestId, int customSeed = -1);
    static List<VChestRewardItem> WithoutOwnedLooks(List<VChestRewardItem> items);
    static bool IsOwnedLook(Row<VTableItem::Entry> item);  // a frame or an avatar that he has
    static List<VChestRewardItem> Draw(Chest chest, int seed = -1);
    static List<VChestRewardItem> AllThatMayCome(Chest chest);
    static Dict<int, int> GetRewards(int chestId, int customSeed = -1);  // draws them: how many, by item
    static Dict<int, int> CountsOf(const List<VChestRewardItem>& items);

    static std::optional<VChestRewardItem> GetChestRewardItem(int index, Chest chest);
    static void AddRewardItem(List<VChestRewardItem>& list, Chest chest, int index);
    static int GetChestRewardCount(Chest chest);  // that it gives for certain
};
