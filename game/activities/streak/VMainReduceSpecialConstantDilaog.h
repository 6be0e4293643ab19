// Explains the streak that a loss only shortens as a path of its levels: a puppy stands where the player is, and the
// view begins just behind it.
#pragma once
#include "engine/ui/ScrollRect.h"
#include "game/activities/streak/VMainConstantWinDialog.h"
#include "game/activities/weekly/VChallengeMap.h"

class VMainReduceSpecialConstantDilaog : public VMainConstantWinDialog {
    void Start() override;
    void ShowLevels() override;

    NODE(ScrollRect, scrollRect);
    NODE(VChallengeMap, backdrop);  // slides with the path
    NODE(SceneObject, goDog);
    NODE(SceneObject, goReday);  // the start of the path, before the first win
};
