#pragma once
#include "game/runtime/VComponentBase.h"

// The mask of these steps of tutorials lets touches through here, and a tap on the button beside it ends them.
class VIntroTargetButton : public VComponentBase {
public:
    PROP(List<std::string>, bindIntroSteps);
    virtual void OnClick();

private:
    void Start() override;
};
