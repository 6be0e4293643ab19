// A tip that goes by itself.
#pragma once
#include "game/runtime/VComponentBase.h"

class VBattlePassTip : public VComponentBase {
    void Start() override;
};
