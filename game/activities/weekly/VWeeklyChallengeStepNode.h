// The moves of the weekly challenge, beside its room.
#pragma once
#include "game/runtime/VComponentBase.h"

class VWeeklyChallengeStepNode : public VComponentBase {
public:
    CLICK(OnClickMovesDetail);
    CLICK(OnClickMovesPurchase);
    CLICK(OnClickNotInWeeklyChallenge);

private:
    void Start() override;
    void ShowRecovered();
    NODE(SceneObject, normalStep, boughtStep);  // while there are moves, and while they come back
    NODE(SceneObject, activeStep, inactiveStep);
};
