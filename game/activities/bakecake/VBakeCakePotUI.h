// The pot beside the board that fills with forks: full, it bakes the level's cake.
#pragma once
#include "game/activities/VEventPot.h"

class VBakeCakePotUI : public VEventPot {
public:
    void Init(Ref<VGameDialogBase> dialog, Shared<VMatch3::VEraseRuntimeData> runtime) override;

    NODE(SceneObject, RareFlag);

private:
    ON(BakeCakeEvents::eraseBakeCakeFork);
    bool _isRare = false;
};
