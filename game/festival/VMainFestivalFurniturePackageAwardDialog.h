// Shows the festival's furniture that was bought. NOT THERE YET: its contents.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainFestivalFurniturePackageAwardDialog : public VMainPurchaseSuccessDialog {};
