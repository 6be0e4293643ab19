// Beside a button: after a click it takes no other for a while.
#pragma once
#include "game/runtime/VComponentBase.h"

class VButtonCoolDown : public VComponentBase {
public:
    PROP(float, cdTime) = 1;  // seconds

private:
    void Enabled() override;  // a wait ends with the object's being active, and leaves the button off
    void Start() override;
};
