// What is in a chest. NOT THERE YET: nothing, unless a test says so.
#pragma once
#include "game/activities/VChestRewardItem.h"

class VChestUtils {
public:
    using VChestRewardItem = ::VChestRewardItem;
    static inline Dict<int, List<VChestRewardItem>> contents;  // by chest
    static List<VChestRewardItem> GenerateChestItems(int chestId, int /*customSeed*/,
                                                     bool /*isCheckCollectedHeadFrame*/,
                                                     bool /*isCheckCollectedHeadSculpture*/) {
        return contents.Get(chestId);
    }
};
