// A drop for each point on the way to the next chest; those that he has are full.
#pragma once
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/runtime/VComponentBase.h"

class BeatLevelWater : public VComponentBase {
public:
    void Show(const VBeatLevelHelper::Stage& stage);
    void FillNext();

private:
    NODES(SceneObject, waterFull, waterEmpty);
    int _filled = 0;
};
