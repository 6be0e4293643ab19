// Counts the weekly challenge's moves. NOT THERE YET: it shows nothing.
#pragma once
#include "game/runtime/VComponentBase.h"

class VChallengeStepLabel : public VComponentBase {
public:
    void SetInitValue(int /*moves*/) {}
};
