// Tells the player that he has enough of a festival's currency for its rooms.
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
