#pragma once
#include "game/runtime/VComponentBase.h"

// A pointing hand without a tutorial, for any template. None has it yet.
class VGuideHand : public VComponentBase {
public:
    NODE(SceneObject, content);
    PROP(bool, show) = false;

private:
    void Enabled() override;
};
