#include "game/festival/VMainFestivalCurrencyCompleteDialog.h"

#include "game/festival/EnoughCurrency.h"
#include "game/festival/FestivalCurrencyName.h"
#include "game/festival/GoToFestivalRoom.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalCurrencyCompleteDialog, "Main_Festival_Currency_Complete_Dialog");

void VMainFestivalCurrencyCompleteDialog::Init(const std::string& festivalId, VCurrencyEnoughState scope) {
    _festivalId = festivalId;
    EnoughCurrency::Tell(descText, festivalId, scope);
}

void VMainFestivalCurrencyCompleteDialog::InitHouseReturn(const std::string& festivalId) {
    _festivalId = festivalId;
    VLocalizeLabel::SetText(descText, "TID_CODE_RETURNL_CURRENCY_COMPLETE_DESC", FestivalCurrencyName(festivalId));
}

void VMainFestivalCurrencyCompleteDialog::OnClickGo() {
    ClosedEvent += loose([id = _festivalId] { GoToFestivalHouse(id); });
    OnClose();
}
