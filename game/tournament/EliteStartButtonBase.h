// Takes the play button over while the elite tournament runs. NOT THERE YET: it never does.
#pragma once
#include "game/runtime/VComponentBase.h"

class EliteStartButtonBase : public VComponentBase {
public:
    bool RefreshState() { return false; }  // whether it is shown
    bool OnClick() { return false; }       // whether it took the tap
};
