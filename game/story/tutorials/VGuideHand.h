#pragma once
#include "game/runtime/VComponentBase.h"

// A pointing hand for any template, without a tutorial.
class VGuideHand : public VComponentBase {
public:
    NODE(SceneObject, content);
    PROP(bool, show) = false;

private:
    void Enabled() override;
};
