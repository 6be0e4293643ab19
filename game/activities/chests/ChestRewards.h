// Lists of rewards, as chests give them.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/playerdata/FlyingReward.h"

class VSimpleRewardItem;

namespace ChestRewards {
using Items = List<VChestRewardItem>;

Items Of(Row<VTableQuestActivityReward::Entry> pointChest);  // its pairs that are filled

// Grants them at once; their counters hold until they have flown.
void Grant(const Items& items, const std::string& slot);
FlyingReward FlightOf(const VChestRewardItem& item);  // of one that is granted
// What is granted flies to the counters, one after the other, also when the dialog that showed it is gone by then.
void FlyOneByOne(const Items& items, double secondsUntilFirst);

void FillCells(const Items& items, const Ref<VSimpleRewardItem>& cellTemplate, const Ref<SceneObject>& parent);
}  // namespace ChestRewards
