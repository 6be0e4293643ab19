// The tournament's button on the home screen. NOT THERE YET.
#pragma once
#include "game/runtime/VComponentBase.h"

class VTournamentButton : public VComponentBase {
public:
    void UpdateTipsUi() {}
};
