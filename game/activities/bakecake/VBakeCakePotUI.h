// The pot beside the board that fills with forks: full, it bakes the level's cake.
#pragma once
#include "game/activities/VEventPot.h"

class VBakeCakePotUI : public VEventPot {
public:
    void Init(int cakeId);
    void AddFork();

    NODE(SceneObject, RareFlag);

private:
    bool _isRare = false;
};
