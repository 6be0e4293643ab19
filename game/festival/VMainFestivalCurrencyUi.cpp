#include "game/festival/VMainFestivalCurrencyUi.h"

#include "game/festival/VFestivalData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserData.h"

TYPE_NAME(VMainFestivalCurrencyUi, "VMainFestivalCurrencyUi");
TYPE_NAME(VFaceFestivalCurrencyUi, "VFaceFestivalCurrencyUi");

void VMainFestivalCurrencyUi::RefreshFestivalFestivalDataUi() {
    auto room = VRoomChapterHelper::OwnShownRoom();
    const std::string id = room ? VFestivalHelper::GetFestivalIdForRoomId(room->id()) : "";
    if (id.empty()) return;
    if (auto currency = VFestivalHelper::GetItemFestivalForRoomId(room->id())) icon->sprite = currency->Icon;
    const bool isEnough =
        VFestivalHelper::IsCurrencyEnough(id) || (room->IsRoomReturn() && VHouseReturnHelper::IsCurrencyEnough(id));
    plus->SetActive(!isEnough);
    object->SetActive(!VUserData::Current()->festivalData->IsReceiveCompleteReward(id));
}

void VFaceFestivalCurrencyUi::Enabled() {
    const std::string currency = VFestivalHelper::CurrentFestivalCurrencyIcon();
    if (!currency.empty()) icon->sprite = currency;
}
