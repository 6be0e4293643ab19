// What leaving an extra level costs: its energy as pencils, of which one more is crossed out.
#pragma once
#include "game/runtime/VComponentBase.h"

class VGameEndLoseExtraLevelEnergyTip : public VComponentBase {
    void Enabled() override;
    NODES(SceneObject, pencils);
    NODE(Text, desc);
};
