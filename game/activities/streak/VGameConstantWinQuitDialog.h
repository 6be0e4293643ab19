// Asks before a level is left that would end a win streak, for a template that wants to.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VGameConstantWinQuitDialog : public VGameDialogBase {
public:
    CLICK(OnGiveUp);
    CLICK(OnPlay) { OnClose(); }
};
