// Breaks the piggy bank. NOT THERE YET: its contents.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainPurchaseSuccessDialogPiggyBank : public VMainPurchaseSuccessDialog {};
