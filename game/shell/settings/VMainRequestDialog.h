// Asks the player to let the game use the network. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainRequestDialog : public VGameDialogBase {};
