// Lists of rewards, as chests give them.
#pragma once
#include "game/activities/chests/VChestRewardItem.h"
#include "game/playerdata/FlyingReward.h"

class VGameDialogBase;
class VSimpleRewardItem;

namespace ChestRewards {
using Items = List<VChestRewardItem>;

Items Of(Row<VTableQuestActivityReward::Entry> pointChest);  // of its pairs of item and number those that are filled

Items Draw(const List<int>& chestIds);
void Report(const std::string& kind, int chestId, const Items& items);  // to the analytics: it was opened

// Granted at once, as one for each item. Their counters hold until they have flown, or nobody keeps them any more.
[[nodiscard]] List<FlyingReward> Grant(const Items& items, const std::string& slot);
void FlyOneByOne(const List<FlyingReward>& rewards, double secondsUntilFirst);
// They fly when the dialog has closed, in whatever way; those of several calls together.
void FlyAfter(const Ref<VGameDialogBase>& dialog, const List<FlyingReward>& rewards);
// For what the server grants: he may have closed the dialog that asked for it. The home never closes, so there they fly
// at once.
void FlyAfterTop(const List<FlyingReward>& rewards);
// For what the dialog itself pays: grants it now, and lets it fly later. New head pictures and frames show themselves.
void GrantAndFlyAfter(const Ref<VGameDialogBase>& dialog, const Items& items, const std::string& slot);
void LandAtOnce(const Ref<VGameDialogBase>& dialog);  // without a flight: the player goes on into a level

void FillCells(const Items& items, const Ref<VSimpleRewardItem>& cellTemplate, const Ref<SceneObject>& parent);
}  // namespace ChestRewards
