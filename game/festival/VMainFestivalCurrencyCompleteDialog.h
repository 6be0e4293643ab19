// Tells that the player has all of a festival's currency that he needs. NOT THERE YET: its contents.
#pragma once
#include "game/festival/VCurrencyEnoughState.h"
#include "game/ui/VGameDialogBase.h"

class VMainFestivalCurrencyCompleteDialog : public VGameDialogBase {
public:
    void Init(const std::string& /*festivalId*/, VCurrencyEnoughState /*scope*/) {}
    void InitHouseReturn(const std::string& /*festivalId*/) {}
};
