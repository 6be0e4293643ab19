#pragma once
#include "game/tables/defs/VTableItem.h"

// Nobody uses it yet.
struct VRewardRecord {
    Row<VTableItem::Entry> ItemId;
    int ItemCount = 0;
};
