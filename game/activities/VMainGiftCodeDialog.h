// Redeems a code. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainGiftCodeDialog : public VGameDialogBase {};
