// Shows what a won level has put into the piggy bank. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

class VM3SavingPot : public VGameDialogBase {};
