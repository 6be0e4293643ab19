// The energy of the extra levels: a picture for each point that has landed, and the wait for all of it once it is gone.
#pragma once
#include "game/ui/counters/VUserResourceTarget.h"

// Where flying energy of that kind lands.
class VUserExtraLevelEnergyTarget : public VUserResourceTarget {};

class VUserExtraLevelEnergyLabel : public VUserExtraLevelEnergyTarget {
public:
    CLICK(OnClicked);

private:
    void Start() override;
    void Enabled() override;
    void UpdateUi();
    void UpdateCountDownUi();

    NODES(SceneObject, onEnergy);
    NODES(SceneObject, offEnergy);
    NODE(SceneObject, timeObj, plusObj);
    NODE(Text, timeText);
};
