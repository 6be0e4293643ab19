// A drop for each point on the way to the next chest, or on a long way for several; those that he has are full.
#pragma once
#include "game/activities/beatlevel/VBeatLevelHelper.h"
#include "game/runtime/VComponentBase.h"

class BeatLevelWater : public VComponentBase {
public:
    void Show(const VBeatLevelHelper::Stage& stage);
    void FillNext();
    void FillTo(const VBeatLevelHelper::Stage& stage);

private:
    int FilledAt(const VBeatLevelHelper::Stage& stage) const;

    NODES(SceneObject, waterFull, waterEmpty);
    int _filled = 0;
};
