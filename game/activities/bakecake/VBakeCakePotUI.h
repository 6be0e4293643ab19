// The pot beside the board that fills with forks. NOT THERE YET: it shows nothing.
#pragma once
#include "game/runtime/VComponentBase.h"

class VBakeCakePotUI : public VComponentBase {
public:
    void Init(int /*cakeId*/) {}
    void AddFork() {}
};
