// Offers the next reward of the login cycle once a day, and gives it.
#pragma once
#include "game/runtime/VLogicBase.h"

class VLoginCycleRewardDialog;

class VLoginCycleRewardLogic : public VLogicBase {
public:
    static Ref<VLoginCycleRewardDialog> ShowDialog(bool isPopup);  // true: it opens by itself

private:
    void registerEvents() override;
    static bool IsUnlocked();

    ON(GameEvents::CycleRewardShowDialog) { ShowDialog(false); }
    ON(GameEvents::NewFeatureShown, e);
    ON(GameEvents::CycleRewardClaimReward, e);
};
