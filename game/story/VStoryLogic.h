// The story. NOT THERE YET: none runs.
#pragma once
#include "game/runtime/VLogicBase.h"

class VStoryLogic : public VLogicBase {
public:
    bool HasStoryRunning() const { return false; }
};
