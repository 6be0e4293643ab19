// Shows the jigsaw package that was bought, and pays its chest. NOT THERE YET: its contents.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainJigsawPackagePurchaseSuccessDialog : public VMainPurchaseSuccessDialog {};
