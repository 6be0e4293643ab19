// Tells that the player has earned all of a festival's currency that its rooms cost.
#pragma once
#include "game/festival/VCurrencyEnoughState.h"
#include "game/ui/VGameDialogBase.h"

class VMainFestivalCurrencyCompleteDialog : public VGameDialogBase {
public:
    void Init(const std::string& festivalId, VCurrencyEnoughState scope);
    void InitHouseReturn(const std::string& festivalId);
    CLICK(OnClickGo);

private:
    NODE(Text, descText);
    std::string _festivalId;
};
