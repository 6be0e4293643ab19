#include "game/home/housereturn/VHouseReturnlShortcutUI.h"

#include "game/festival/FestivalPrices.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VHouseReturnlShortcutUI, "VHouseReturnlShortcutUI");

using Helper = VHouseReturnHelper;

static bool isInRoomOutsideFestivals() {
    auto room = VRoomChapterHelper::OwnShownRoom();
    return room && room->entry() && !room->IsOfType(VGameTableTools::ROOM_TYPE_FESTIVAL);
}

void VHouseReturnlShortcutUI::Init() {
    _isVisible = Helper::IsEventPlay() && Helper::HouseReturnData()->IsShowShortcutUi &&
                 Helper::IsResourceForOpenReady() && isInRoomOutsideFestivals();
    const int affordable = _isVisible ? FestivalPrices::GetFestivalCanUnlockCount(Helper::GetCurFestivalId()) : 0;
    canUnlockFurNumText->text = std::to_string(affordable);
    canUnlockFurSign->SetActive(affordable > 0);
    object->SetActive(_isVisible);
    Send<GameEvents::RefreshFestivalShortcutUI>();
}
