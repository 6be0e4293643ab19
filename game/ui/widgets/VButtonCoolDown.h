// Beside a button: after a click it takes no other for a while. No screen has one yet.
#pragma once
#include "game/runtime/VComponentBase.h"

class VButtonCoolDown : public VComponentBase {
public:
    PROP(float, cdTime) = 1;  // seconds

private:
    void Enabled() override;  // hiding the object ends a wait, and would leave the button off
    void Start() override;
};
