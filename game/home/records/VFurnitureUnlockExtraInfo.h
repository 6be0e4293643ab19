// What the player has got since a story began to wait for so many pieces of furniture.
#pragma once
#include "engine/data/Record.h"

class VFurnitureUnlockExtraInfo : public SaveRecord<VFurnitureUnlockExtraInfo> {
public:
    VFurnitureUnlockExtraInfo();
    bool MatchCondition(int unlockCount) const;

    SAVED_AS("_furnitureGroupIds", List<int>, furnitureGroupIds);
    SAVED_AS("_furnitureIds", List<int>, furnitureIds);
};
