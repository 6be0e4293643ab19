// The reward of each day, after the first week.
#pragma once
#include "game/runtime/VLogicBase.h"

class VLoginCycleRewardLogic : public VLogicBase {
private:
    void registerEvents() override;
    static bool IsUnlocked();
    static void ShowDialog();

    ON(GameEvents::CycleRewardShowDialog) { ShowDialog(); }
    ON(GameEvents::NewFeatureShown, e);
    ON(GameEvents::CycleRewardClaimReward, e);
};
