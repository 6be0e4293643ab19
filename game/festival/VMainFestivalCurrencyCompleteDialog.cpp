#include "game/festival/VMainFestivalCurrencyCompleteDialog.h"

#include "game/festival/FestivalCurrencyName.h"
#include "game/festival/FestivalHouse.h"
#include "game/festival/GoToFestivalRoom.h"
#include "game/festival/VFestivalData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalCurrencyCompleteDialog, "Main_Festival_Currency_Complete_Dialog");

void VMainFestivalCurrencyCompleteDialog::Init(const std::string& festivalId, VCurrencyEnoughState scope) {
    _festivalId = festivalId;
    const bool isFirstRoom = scope == VCurrencyEnoughState::Room1EnoughRoom2Lock;
    VLocalizeLabel::SetText(
        descText,
        isFirstRoom ? "TID_CODE_FESTIVAL_CURRENCY_COMPLETE_DESC_2" : "TID_CODE_FESTIVAL_CURRENCY_COMPLETE_DESC",
        FestivalCurrencyName(festivalId));
    VFestivalData& record = *VUserData::Current()->festivalData;
    if (isFirstRoom)
        record.RecordRoomCurrencyEnoughId(FestivalHouse::GetFestivalFirstRoomId(festivalId), true);
    else
        record.RecordCurrencyEnoughId(festivalId);
}

void VMainFestivalCurrencyCompleteDialog::InitHouseReturn(const std::string& festivalId) {
    _festivalId = festivalId;
    VLocalizeLabel::SetText(descText, "TID_CODE_RETURNL_CURRENCY_COMPLETE_DESC", FestivalCurrencyName(festivalId));
}

void VMainFestivalCurrencyCompleteDialog::OnClickGo() {
    auto room = VUserData::Current()->ownedHouses->currentRoom();
    const bool isThere = room && FestivalHouse::GetFestivalIdForRoomId(room->id()) == _festivalId;
    const int firstRoomId = FestivalHouse::GetFestivalFirstRoomId(_festivalId);
    if (!isThere) ClosedEvent += loose([firstRoomId] { GoToFestivalRoom(firstRoomId, false); });
    OnClose();
}
