// A look that belongs to an event is offered while that runs, and for good once the player has it.
#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/festival/FestivalNow.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/FurniturePrices.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceRoomHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/VTotalRechargeHelper.h"
#include "game/tables/VGameTableTools.h"

namespace {
using Tools = VGameTableTools;
using Group = Row<VTableFurnitureGroup::Entry>;
constexpr int EVENT_LOOK = 4, EVENT_INDEX = EVENT_LOOK - 1;

Row<VTableFestival::Entry> festivalOf(Group group) {
    return Tools::GetFestivalForRoom(VTableManager::GetRoomByID(group->RoomId));
}

bool isWheelTurning(Group group) {
    auto festival = festivalOf(group);
    if (!festival || festival->PlatformId != FestivalNow::CurrentRunningFestival()) return false;
    int roomIndex = Tools::GetRoomIndexOfHouse(festival->FestivalHouseId, group->RoomId);
    return festival->GetFestivalRoomLimtFurIapByIndex(roomIndex) != 0 && group->ShowPriceNum[EVENT_INDEX] != 0;
}

bool isFestivalOn(Group group) {
    auto festival = festivalOf(group);
    if (!festival) return false;
    bool isBack = VHouseReturnHelper::CheckIsPlayHouseReturnRoom(group->RoomId);
    return festival->PlatformId ==
           (isBack ? VHouseReturnHelper::GetCurFestivalId() : FestivalNow::CurrentRunningFestival());
}

bool isTotalRechargeOn(Group group) {
    auto event = VTotalRechargeHelper::CurrentEventEntry();
    return event && event->Id == group->ShowPriceCur[EVENT_INDEX];
}

bool isExtraLevelOn(Group group) {
    return VExtraLevelHelper::IsEventRunning() &&
           VExtraLevelHelper::CurrentEventId() == group->ShowPriceCur[EVENT_INDEX];
}

bool isCurrencyPackOnSale(Group group) {
    auto festival = Tools::GetFestivalByFestivalId(FestivalNow::CurrentRunningFestival());
    auto pack = VTableManager::GetIapStoreByID(group->ShowPriceCur[EVENT_INDEX]);
    auto player = VUserData::Current();
    return festival && pack && player && VFestivalCurrencyHelper::IsMatchCurrencyPckIap(festival, pack->Id) &&
           !Tools::IsSoldOut(pack) && player->GetLevel() >= std::max(festival->Level, festival->ShowLevel);
}

bool outlastsItsPalace(int furnitureId) {
    auto furniture = VTableManager::GetFurnitureByID(furnitureId);
    return furniture && furniture->IsPalace == 0;
}
}  // namespace

bool VFurnitureGroupData::isAvailable(int selectShowId) const {
    Group row = entry();
    const int furnitureId = row ? row->GetSelectShowByIndex(selectShowId - 1) : 0;
    if (furnitureId < 1) return false;
    if (m_ownedSelectShowIds.Has(selectShowId) || ownsFurnitureOf(selectShowId)) return true;

    const bool isEventLook = selectShowId == EVENT_LOOK;
    const auto isSoldBy = [&](PriceKind price) { return isEventLook && PriceKindOf(row, EVENT_INDEX) == price; };
    if (isEventLook && row->ShowWheelGet[EVENT_INDEX] >= 1) return isWheelTurning(row);
    if (isSoldBy(PriceKind::FurniturePack)) return isFestivalOn(row);
    if (!ownsFurnitureOf(2)) {  // who got the second look from a pack keeps the others on offer
        if (isSoldBy(PriceKind::TotalRecharge)) return isTotalRechargeOn(row);
        if (selectShowId >= 2 && VPalaceRoomHelper::IsEventExpired(m_roomData->id()))
            return outlastsItsPalace(furnitureId);
    }
    if (isSoldBy(PriceKind::ExtraLevel)) return isExtraLevelOn(row);
    if (isSoldBy(PriceKind::FestivalCurrencyPack)) return isCurrencyPackOnSale(row);
    return true;
}
