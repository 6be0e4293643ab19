// A companion runs along what he has won, and each thing pops up behind him.
#pragma once
#include "game/activities/streak/VGameConstantWinBaseDialog.h"

class VGameReduceSpecialConstantDialog : public VGameConstantWinBaseDialog {
    void InitBoosters(const Cells& cells) override { _count = FillIcons(goBoosters, cells); }
    void ShowBoosters() override;

    NODES(Image, goBoosters);
    NODE(SceneObject, goDog);
    int _count = 0;
};
