// Offers another try after a loss. NOT THERE YET: its contents.
#pragma once
#include "game/level/dialogs/VM3StartBaseDialog.h"

class VM3GameRestartDialog : public VM3StartBaseDialog {
public:
    CLICK(Play) { PlayLevel(true); }
    void OnClose() override {
        CloseDialog();
        Send(GameEvents::EraseEndLevel::Create(_mode, {}, {}));
    }
};
