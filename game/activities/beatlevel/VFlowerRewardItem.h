// In the help of a run: what one of its chests holds, and whether the player has had it.
#pragma once
#include "game/runtime/VComponentBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VFlowerRewardItem : public VComponentBase {
public:
    void Init(int index, const Ref<VSimpleRewardItem>& cellTemplate);  // of the chest

private:
    void Start() override { Init(chest, rewardTemplate); }

    PROP(int, chest) = 0;
    NODE(VSimpleRewardItem, rewardTemplate);
    NODE(SceneObject, flowerFinish, flowerUnfinish, gotRewardFlag, rewardGrid);
};
