// Tells that the festival goes on for this player. NOT THERE YET: its contents.
#pragma once
#include "game/shop/VMainPurchaseSuccessDialog.h"

class VMainFestivalOvertimePackSuccessDialog : public VMainPurchaseSuccessDialog {};
