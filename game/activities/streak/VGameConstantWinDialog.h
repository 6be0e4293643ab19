// The boosters leave the streak's emblem towards all sides. Each level of the streak has an emblem of its own.
#pragma once
#include "game/activities/streak/VGameConstantWinBaseDialog.h"

class VGameConstantWinDialog : public VGameConstantWinBaseDialog {
protected:
    void InitBoosters(const Cells& cells) override;
    void ShowBoosters() override;
    virtual int Level() const;  // from 0
    virtual int Wins() const;
    virtual Vector2 DirectionOf(int icon, int count) const;

private:
    NODES(Image, boosters);
    NODES(SceneObject, balls);
    NODE(Text, wins);
    int _count = 0;
};

// Six levels, and a rainbow of icons.
class VGameCommon6ConstantDialog : public VGameConstantWinDialog {
    Vector2 DirectionOf(int icon, int count) const override;
};
