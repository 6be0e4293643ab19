// The screen that shows a room of the palace. NOT THERE YET.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainPalaceRoomDialog : public VGameDialogBase {
public:
    bool HasDecorationShowing() const { return false; }
};
