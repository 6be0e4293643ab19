// A phone ends what it has in the background without a word. So whenever the player leaves he may never come back, and
// all that the game knows is on the disk then.
#pragma once
#include "game/runtime/VLogicBase.h"

class VLeavingLogic : public VLogicBase {
    void registerEvents() override;
    static void KeepAll();
};
