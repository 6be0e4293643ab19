// What chests of the palace have given. It is the player's before the dialog shows it.
// NOT THERE YET: a look of its own; it is the dialog of all other chests.
#pragma once
#include "game/activities/chests/ChestRewards.h"
#include "game/ui/VGameDialogBase.h"

struct PalaceChestOptions {
    List<int> chestIds{};
    Vector3 from{};  // where the chest stands
    std::string slot{};
    bool isOfSection = true;      // else of a side line
    ChestRewards::Items drawn{};  // what they hold, when its opener has looked
};

class VMainPalaceChestRewardDialog {
public:
    static Ref<VGameDialogBase> ShowPalaceChestDialog(const PalaceChestOptions& options);
};
