// When a newcomer's first days in the palace are over, the offers that wait for their end wait a while longer.
#pragma once
#include "game/runtime/VLogicBase.h"

class VCheckDataLogic : public VLogicBase {
    void registerEvents() override;
    void UpdatePalaceNewPlayerTime();
};
