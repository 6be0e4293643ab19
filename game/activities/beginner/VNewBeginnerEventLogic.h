// Begins the two events of a new player's first days when he reaches their levels.
#pragma once
#include "game/runtime/VLogicBase.h"

class VNewBeginnerEventLogic : public VLogicBase {
    void registerEvents() override;
    static void OpenThoseThatAreDue();
    static void Open(int eventId);
};
