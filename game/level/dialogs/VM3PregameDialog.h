// Shows a level before it is played. NOT THERE YET: its contents.
#pragma once
#include "game/level/dialogs/VM3StartBaseDialog.h"

class VM3PregameDialog : public VM3StartBaseDialog {
public:
    CLICK(Play) { PlayLevel(false); }
};
