// Planes take off from the streak's hangar and clear cells before the first move.
#pragma once
#include "game/activities/streak/VGameConstantWinBaseDialog.h"

class VGameConstantWinPreClearDialog : public VGameConstantWinBaseDialog {
    void InitBoosters(const Cells& cells) override;

    NODES(SceneObject, Boosters);  // by level
    NODE(Text, wins);
};
