// The palace's streak, which may give moves too: they fly to the counter.
#pragma once
#include "game/activities/streak/VGameConstantWinDialog.h"

class VGameConstantWinPalaceDialog : public VGameConstantWinDialog {
    int Level() const override;
    int Wins() const override;
    Vector2 DirectionOf(int icon, int count) const override;
    void ShowBoosters() override;
    void OnShowBoosterComplete() override;

    NODE(SceneObject, AddStepGo);
};
