#include "game/home/TestRooms.h"

#include "game/festival/VFestivalHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VRoomView.h"
#include "game/tables/VGameTableTools.h"

static VOwnedHousesData& playersHouses() { return *VUserData::Current()->ownedHouses; }

static void grantFurniture(Row<VTableFurnitureGroup::Entry> group) {
    constexpr int bySpecialItem = 2, shown = 1;
    if (group->PriceType != bySpecialItem || group->ShowType != shown || !VTableManager::GetItemByID(group->Id)) return;
    Send(GameEvents::UserAddItem::Create(group->Id, 1, "tool"));
}

void TestRooms::Furnish(RoomRow room, int selectShowId) {
    Ref<VRoomData> record = playersHouses().getUnlockedRoom(room);
    if (!record) return;
    for (auto row : VGameTableTools::GetFurGroupsByRoomId(room->Id)) {
        Ref<VFurnitureGroupData> group = record->getFurnitureGroup(row->Id);
        group->unlock(true);
        group->decorate();
        group->decorateWith(selectShowId, false);
        grantFurniture(row);
    }
}

void TestRooms::ShowChanges() { Send<GameEvents::OperationRoomInDebug>(); }

// Grants as much of a festival's currency as all rooms of its house cost.
static void grantFestivalCurrency(int roomId) {
    const std::string id = VFestivalHelper::GetFestivalIdForRoomId(roomId);
    auto festival = HouseQueries::GetFestivalByFestivalId(id);
    if (!festival) return;
    const int total = VFestivalHelper::GetAllRoomConsumeCurrencyTotalNum(id);
    Send(GameEvents::UserAddItem::Create(festival->CurrencyId, total, "tool"));
}

void TestRooms::DebugDecorateWith(int roomId, int selectShowId) {
    if (selectShowId < 1 || selectShowId > 3) return Log::Error("0 < selectShowId < 4 ");
    RoomRow room = VTableManager::GetRoomByID(roomId);
    if (!playersHouses().getUnlockedRoom(room)) playersHouses().forceUnlockRoom(roomId, false, true);
    if (!playersHouses().getUnlockedRoom(room)) return Log::Error("{0} not unlocked", roomId);
    const Hold furnishing = VRoomView::FurnishingForTesters();
    grantFestivalCurrency(roomId);
    Furnish(room, selectShowId);
    furnishing.End();
    ShowChanges();
}

void TestRooms::DebugDecorateWith(int selectShowId) {
    DebugDecorateWith(playersHouses().currentRoom()->id(), selectShowId);
}
