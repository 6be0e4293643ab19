// A tip that goes by itself. No screen has one yet.
#pragma once
#include "game/runtime/VComponentBase.h"

class VBattlePassTip : public VComponentBase {
    void Start() override;
};
