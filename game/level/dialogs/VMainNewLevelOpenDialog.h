// Tells a player who had won all levels that there is a new one.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainNewLevelOpenDialog : public VGameDialogBase {
public:
    CLICK(OnPlay);
};
