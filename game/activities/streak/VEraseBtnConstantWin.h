// The flags of the win streak on the play button. NOT THERE YET.
#pragma once
#include "game/runtime/VComponentBase.h"

class VEraseBtnConstantWin : public VComponentBase {
public:
    void HideAllFlagsUi() {}
};
