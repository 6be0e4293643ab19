// Asks before the game ends.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainAndroidQuitDialog : public VGameDialogBase {
public:
    VMainAndroidQuitDialog() { isTopUI = true; }
    CLICK(OnYes) { Send<GameEvents::GameQuit>(); }
    CLICK(OnNo) { OnClose(); }
};
