#pragma once
#include "game/tables/defs/VTableItem.h"

// What a chest gave.
struct VChestRewardItem {
    int fromChestId = -1;
    Row<VTableItem::Entry> ItemEntry;
    int Count = 0;
};
