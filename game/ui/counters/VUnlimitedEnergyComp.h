// Shows something only while energy is unlimited, or only while it is not. No screen has one yet.
#pragma once
#include "game/runtime/VComponentBase.h"

class VUnlimitedEnergyComp : public VComponentBase {
public:
    NODE(SceneObject, target);
    PROP(bool, activeWhenUnlimited) = false;

private:
    void Start() override;
};
