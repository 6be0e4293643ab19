/*
 * Decides whether enough furniture has been gathered: a piece counts if its group is listed in the
 * record or is a default one.
 */
#include "game/home/records/VFurnitureUnlockExtraInfo.h"

#include "engine/data/Codec.h"
#include "game/tables/VGameTableTools.h"

VFurnitureUnlockExtraInfo::VFurnitureUnlockExtraInfo() = default;

bool VFurnitureUnlockExtraInfo::MatchCondition(int unlockCount) const {
    // A repeated id counts each time, and an unlockCount of 0 is met even by an empty list.
    return unlockCount <= std::ranges::count_if(furnitureIds, [this](int id) {
        auto group = VGameTableTools::FindGroupForFurniture(id);
        return group && (furnitureGroupIds.Contains(group->Id) || VGameTableTools::IsFurnitureGroupDefault(group->Id));
    });
}
