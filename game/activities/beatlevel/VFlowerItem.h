// One of the things that grow in a run: how far it is on the way to its chest.
#pragma once
#include "game/activities/beatlevel/BeatLevelWater.h"

class VFlowerItem : public VComponentBase {
public:
    void Init(int index);  // of its chest
    CLICK(OnClick);        // shows what the chest holds

private:
    NODE(BeatLevelWater, waterGrid);
    NODE(SceneObject, chest, fx, completeSign, doingSign);
    NODE(Image, icon);
    NODE(Text, progressText, fullProgressText);
    int _index = 0;
};
