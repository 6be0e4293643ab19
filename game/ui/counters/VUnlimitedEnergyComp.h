// Shows something only while energy is unlimited, or only while it is not.
#pragma once
#include "game/runtime/VComponentBase.h"

class VUnlimitedEnergyComp : public VComponentBase {
public:
    NODE(SceneObject, target);
    PROP(bool, activeWhenUnlimited) = false;

private:
    void Start() override;
};
