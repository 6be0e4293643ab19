// Welcomes somebody back who had won fewer and fewer levels: some levels of today bring gems.
#pragma once
#include "game/activities/chests/ChestRewards.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainReloginRewardDialog : public VGameDialogBase {
public:
    void Init(const ChestRewards::Items& rewards);

private:
    NODE(SceneObject, rewardGrid);
    NODE(VSimpleRewardItem, rewardTemplate);
    NODE(Text, textDesc);
};
