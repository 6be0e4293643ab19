// A puppy sits on the last booster of the streak, and moves back with it after a loss.
#pragma once
#include "game/activities/streak/VM3ConstantWinBoosterContainer.h"

class VM3ReduceSpecialWinBoosterContainer : public VM3ConstantWinBoosterContainer {
public:
    void PlaySkeletonDisappear() override { PlayObjectAnimation(goDog, "disappear"); }

private:
    void ShowLevel(int level) override;

    NODE(SceneObject, goDog);
};
