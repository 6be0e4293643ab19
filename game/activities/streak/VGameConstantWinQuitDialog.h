// Asks before a level is left whose loss would end a win streak. No level opens it yet.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VGameConstantWinQuitDialog : public VGameDialogBase {
public:
    CLICK(OnGiveUp);
    CLICK(OnPlay) { OnClose(); }
};
