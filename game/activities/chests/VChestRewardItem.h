// What a chest gave.
#pragma once
#include "game/tables/defs/VTableItem.h"

struct VChestRewardItem {
    int fromChestId = -1;  // -1: made by hand
    Row<VTableItem::Entry> ItemEntry;
    int Count = 0;

    void AddCount(int more) { Count += more; }
};
