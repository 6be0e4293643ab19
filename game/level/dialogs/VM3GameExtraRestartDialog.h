// Offers another try of an extra level. NOT THERE YET: its contents.
#pragma once
#include "game/level/dialogs/VGameExtraStartDialog.h"

class VM3GameExtraRestartDialog : public VMatch3::VGameExtraStartDialog {
public:
    void OnClose() override {
        CloseDialog();
        Send(GameEvents::EraseEndLevel::Create(_mode, {}, {}));
    }
};
