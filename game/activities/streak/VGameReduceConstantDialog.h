// A streak that a loss only reduces shows all that it can give: what he has is free, and the rest still locked.
#pragma once
#include "game/activities/streak/VGameConstantWinBaseDialog.h"

class VGameReduceConstantDialog : public VGameConstantWinBaseDialog {
    void InitBoosters(const Cells& cells) override;
    void ShowBoosters() override;

    NODES(SceneObject, slots);
    NODES(Image, goBoosters);
    NODES(SceneObject, goLocks);
    int _free = 0;
};
