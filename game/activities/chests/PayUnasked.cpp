#include "game/activities/chests/PayUnasked.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/playerdata/CloudNotes.h"

void PayUnasked(const List<int>& chestIds, const std::string& slot) {
    if (chestIds.empty()) return;
    NotAsPlay([&] { ChestRewards::FlyOneByOne(ChestRewards::Grant(ChestRewards::Draw(chestIds), slot), 0); });
}
