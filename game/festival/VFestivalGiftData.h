// The furniture that a festival gives away. NOT THERE YET: it keeps what the save holds; tests name the group.
#pragma once
#include "game/playerdata/PlayerRecord.h"

class VFestivalGiftData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    int giftGroupId = 0;

    bool opend() const { return giftGroupId != 0; }
    bool IsGiftHouse(Row<VTableHouse::Entry> /*house*/) const { return false; }
    bool IsGiftRoom(int /*roomId*/) const { return false; }
    bool IsGiftFurnitureGroup(int /*roomId*/, int groupId) const { return groupId == giftGroupId; }
    bool IsGiftFurniture(int /*roomId*/, int /*groupId*/, int /*index*/) const { return false; }
    bool IsGiftAllGot() const { return false; }
};
