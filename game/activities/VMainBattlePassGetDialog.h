// Shows what the bought battle pass opens. NOT THERE YET: its contents.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainBattlePassGetDialog : public VMainPurchaseSuccessDialog {};
