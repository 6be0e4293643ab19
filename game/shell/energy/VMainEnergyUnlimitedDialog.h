// Tells how long play stays free. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainEnergyUnlimitedDialog : public VGameDialogBase {};
