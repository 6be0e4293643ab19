// The contest has granted the rewards of a chest: who shows them hears here what was drawn.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/events/VGameEvent.h"

namespace VBrandTourEvent {
EVENT(ContestPaid) {
    List<VChestRewardItem> items;
    CREATE(items);
};
}  // namespace VBrandTourEvent
