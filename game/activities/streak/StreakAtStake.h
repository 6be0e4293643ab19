// What leaving a level costs the player who is on a win streak: what that gives his next board.
#pragma once
#include "game/activities/streak/ConstantWinStep.h"

class StreakAtStake : public VComponentBase {
    void Start() override;

    NODE(ConstantWinStep, step);
    NODE(SceneObject, normalLevelGo, hardLevelGo, superHardLevelGo);  // the title, by how hard the level is
};
