// Starts a level of the weekly challenge anew. NOT THERE YET: its contents.
#pragma once
#include "game/level/dialogs/VM3StartBaseDialog.h"

class VM3WeeklyRestartDialog : public VM3StartBaseDialog {
public:
    void OnClose() override {
        CloseDialog();
        Send(GameEvents::EraseEndLevel::Create(_mode, {}, {}));
    }
};
