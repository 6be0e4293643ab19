// Leads to the place of a furniture that was bought. NOT THERE YET: its contents.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainFurnitureGuideDialog : public VMainPurchaseSuccessDialog {};
