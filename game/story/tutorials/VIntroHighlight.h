#pragma once
#include "game/runtime/VComponentBase.h"

// The mask of these steps of tutorials has its hole here.
class VIntroHighlight : public VComponentBase {
public:
    PROP(List<std::string>, bindIntroSteps);
};
