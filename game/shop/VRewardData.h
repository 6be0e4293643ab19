#pragma once
#include "game/tables/defs/VTableItem.h"

// A line of what a purchase or a gift holds.
struct VRewardData {
    Row<VTableItem::Entry> Item;
    int Count = 0;
};
