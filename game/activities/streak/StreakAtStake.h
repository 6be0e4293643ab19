// Shows what a player on a win streak loses when he leaves a level: the boosters that his next board would start with.
#pragma once
#include "game/activities/streak/ConstantWinStep.h"

class StreakAtStake : public VComponentBase {
    void Start() override;

    NODE(ConstantWinStep, step);
    NODE(SceneObject, normalLevelGo, hardLevelGo, superHardLevelGo);  // the title, by how hard the level is
};
