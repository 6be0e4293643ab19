// Asks the player to let the game use the network.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainRequestDialog : public VGameDialogBase {
public:
    CLICK(OnClickOpenSetting);
    void OnClose() override;
};
