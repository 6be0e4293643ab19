#include "game/home/housereturn/HouseReturnPacks.h"

#include "game/festival/packs/VFestivalIapPackageHelper.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/shop/purchase/VOrderNotes.h"
#include "game/tables/VGameTableTools.h"

using Helper = VHouseReturnHelper;
namespace Tables = VTableManager;
using Tools = VGameTableTools;

// ---- furniture ----

namespace {
struct PacksBySize {
    int one, part, all;
};

Helper::PackMapping mapPacks(int roomId, std::span<const int> shownPacks, PacksBySize sold) {
    Helper::PackMapping mapping;
    for (int shown : shownPacks) {
        const int count = VFestivalIapPackageHelper::FurnitureIn(shown).Count();
        if (count == 0) continue;
        const int id = count == 1 ? sold.one : count == Tools::GetFurGroupCount(roomId) ? sold.all : sold.part;
        if (id >= 1) mapping[shown] = id;
    }
    return mapping;
}
}  // namespace

static Dict<int, Helper::PackMapping> mapPacksByRoom(Helper::Festival festival, Row<VTableHouseReturn::Entry> period) {
    Dict<int, Helper::PackMapping> byRoom;
    if (!festival || !period) return byRoom;
    if (int first = festival->FestivalRoomId[0]; first > 0)
        byRoom[first] = mapPacks(
            first, festival->FurniturePackageRoom1Id,
            {period->FurniturePckRoom1OneIapId, period->FurniturePckRoom1PartIapId, period->FurniturePckRoom1AllIapId});
    if (int second = festival->FestivalRoomId[1]; second > 0)
        byRoom[second] = mapPacks(
            second, festival->FurniturePackageRoom2Id,
            {period->FurniturePckRoom2OneIapId, period->FurniturePckRoom2PartIapId, period->FurniturePckRoom2AllIapId});
    return byRoom;
}

Dict<int, Helper::PackMapping> HouseReturnPacks::GetFesFurnitureIapIdMapping() {
    return mapPacksByRoom(Helper::GetCurFestivalEntry(), Helper::GetCurHouseReturnEntry());
}

Helper::PackMapping HouseReturnPacks::GetFesRoomFurnitureIapIdMapping(int roomId) {
    return GetFesFurnitureIapIdMapping().Get(roomId);
}

List<Helper::Product> HouseReturnPacks::GetFesFurniturePackage(Helper::Room room, bool isConvertBuyIap) {
    List<Helper::Product> packs;
    if (!room) return packs;
    for (auto [shown, sold] : GetFesRoomFurnitureIapIdMapping(room->Id))
        if (auto pack = Tables::GetIapStoreByID(isConvertBuyIap ? sold : shown)) packs.push_back(pack);
    return packs;
}

List<int> HouseReturnPacks::GetHouseReturnFurniturePackages(int roomId) {
    List<int> ids;
    for (auto& [room, mapping] : GetFesFurnitureIapIdMapping())
        if (roomId == -1 || room == roomId)
            for (auto [shown, sold] : mapping) ids.push_back(sold);
    return ids;
}

int HouseReturnPacks::ConvertFesFurIapIdToBuyIapId(int iapId, Helper::Room room) {
    return room ? GetFesRoomFurnitureIapIdMapping(room->Id).Get(iapId, -1) : -1;
}

static int packSoldAs(int soldId, const Dict<int, Helper::PackMapping>& byRoom) {
    for (auto& [room, mapping] : byRoom)
        for (auto [shown, sold] : mapping)
            if (sold == soldId) return shown;
    return -1;
}

int HouseReturnPacks::ConvertBuyIapIdToFesFurIapId(int iapId) {
    return packSoldAs(iapId, GetFesFurnitureIapIdMapping());
}

// ---- what is granted ----

// The record only knows the present festival and the one before: a phone without a note of the order can find no more.
int HouseReturnPacks::ContentsSoldNow(int soldId) {
    const VHouseReturnData& data = Helper::Data();
    for (auto period : Tables::GetHouseReturn().entries) {
        const bool isPresent = period->Id == data.HouseReturnId();
        auto festival = Tools::GetFestivalByFestivalId(isPresent ? data.FestivalId() : data.LastHouseReturnFes());
        if (!festival) continue;
        if (period->CurrencyPckIapId == soldId) return festival->CurrencyPackageId;
        if (const int pack = packSoldAs(soldId, mapPacksByRoom(festival, period)); pack != -1) return pack;
    }
    return -1;
}

Helper::Product HouseReturnPacks::ContentsOf(int soldId) {
    const VOrderNotes& notes = VOrderNotes::OfPresentPlayer();
    auto product = notes.Bought(soldId);
    auto order = product ? notes.LatestOf(product) : nullptr;
    return order && order->returned ? order->Contents() : Tables::GetIapStoreByID(ContentsSoldNow(soldId));
}

int HouseReturnPacks::RoomOfPack(int packId) {
    for (auto festival : Tools::GetFestivals()) {
        if (Holds(festival->FurniturePackageRoom1Id, packId)) return festival->FestivalRoomId[0];
        if (Holds(festival->FurniturePackageRoom2Id, packId)) return festival->FestivalRoomId[1];
    }
    return -1;
}

bool HouseReturnPacks::MayBePaid(int roomId) {
    return std::ranges::any_of(VOrderNotes::OfPresentPlayer().NotGranted(), [roomId](const OrderNote& order) {
        return order.returned && order.returned->period == Helper::Data().Id &&
               RoomOfPack(order.returned->contents) == roomId;
    });
}
