// Shows the gems, the currency or the energy that were bought. NOT THERE YET: its contents.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainPurchaseSuccessDialogCurrencyOrEnergy : public VMainPurchaseSuccessDialog {};
