// The light that runs around the cells and stays on those that were drawn, one after the other.
#pragma once
#include "game/activities/luckydraw/VLuckyDrawRewardItem.h"

class VLuckyDrawAnim : public VComponentBase {
public:
    Routine Run(List<int> targets);  // cells, in the order of the draws
    NODES(VLuckyDrawRewardItem, rewardsItem);

    PROP(int, singleSpinLoop) = 3;  // rounds before it stays
    PROP(float, singleSpinSeconds) = 3.4f;
    PROP(int, continuousOnceSpinLoop) = 0;
    PROP(float, continuousOnceSpinSeconds) = 1.1f;

private:
    Routine RunTo(int fromIndex, int toIndex, int totalLoop, float totalSeconds);
    bool IsPassedOver(int index) const;
    List<int> _landed;
};
