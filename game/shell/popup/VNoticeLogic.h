// Asks those who have offered a notice, when the home is calm.
#pragma once
#include "game/runtime/VLogicBase.h"

class VNoticeLogic : public VLogicBase {
    void registerEvents() override;
    void Look();

    double _calmSince = 0;
};
