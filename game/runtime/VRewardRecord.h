#pragma once
#include "game/tables/defs/VTableItem.h"

struct VRewardRecord {
    Row<VTableItem::Entry> ItemId;
    int ItemCount = 0;
};
