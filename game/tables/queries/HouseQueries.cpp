#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/QueryCaches.h"
#include "game/tables/VGameTableTools.h"

namespace Tables = VTableManager;
using House = Row<VTableHouse::Entry>;
using Room = Row<VTableRoom::Entry>;
using Festival = Row<VTableFestival::Entry>;

Rows<VTableRoom> HouseQueries::GetRoomsOfHouse(House house) {
    Rows<VTableRoom> rooms;
    if (!house) return rooms;
    for (int id : house->Room)
        if (auto room = Tables::GetRoomByID(id)) rooms.push_back(room);
    return rooms;
}

static bool isOpen(Room room) { return room->IsForeshow != 1; }

House HouseQueries::FindHouseForRoom(int roomId) {
    return First(Tables::GetHouse().entries, [&](auto house) { return Holds(UpToGap(house->Room), roomId); });
}

int HouseQueries::GetRoomIndexOfHouse(int houseId, int roomId) {
    auto house = Tables::GetHouseByID(houseId);
    return house ? IndexOf(house->Room, roomId) : -1;
}

Rows<VTableRoom> HouseQueries::GetRoomsForHouseId(int houseId, const std::string& roomType) {
    return Where(GetRoomsOfHouse(Tables::GetHouseByID(houseId)), [&](auto room) { return room->Type == roomType; });
}

static Rows<VTableHouse> mainHouses() {
    return Where(Tables::GetHouse().entries,
                 [](auto house) { return house->HouseType == VGameTableTools::HOUSE_TYPE_MAIN; });
}

Rows<VTableHouse> HouseQueries::GetOrderedMainHouse() { return SortedBy(&VTableHouse::Entry::Order, mainHouses()); }

std::string HouseQueries::GetHouseVehicleSfx() {
    auto player = VUserData::Current();
    House house = player ? player->ownedHouses->NewestMainHouse() : nullptr;
    return VGameTableTools::TranslateLevelCompAniType(house ? house->LevelCompAniType : "");
}

bool HouseQueries::IsLastRoomOfHouse(Room room) {
    auto house = room ? FindHouseForRoom(room->Id) : nullptr;
    if (!house) return false;
    auto last = std::ranges::find_if(house->Room.rbegin(), house->Room.rend(), [](int id) { return id != 0; });
    return *last == room->Id;
}

Room HouseQueries::GetLastRoom() {
    auto open = Where(mainHouses(), [](auto house) { return house->IsForeshow != 1; });
    auto rooms = Where(GetRoomsOfHouse(Greatest(&VTableHouse::Entry::Id, open)), isOpen);
    return rooms.empty() ? nullptr : rooms.back();
}

bool HouseQueries::IfLastRoomFinish() {
    auto player = VUserData::Current();
    auto room = player ? player->ownedHouses->getUnlockedRoom(GetLastRoom()) : nullptr;
    if (!room) return false;
    return std::ranges::all_of(room->furnitureGroups(), [](auto& group) {
        bool costsCoins = group->entry()->PriceType == VGameTableTools::coinFurniturePriceType;
        return !costsCoins || group->decoratedWithLook();
    });
}

Room HouseQueries::GetUnlockSelfRoomEntry(int openedRoomId) {
    return First(Tables::GetRoom().entries, [&](auto room) { return room->NextRoom == openedRoomId; });
}

Room HouseQueries::GetRoomUnlockNextRoomEntry(int openingRoomId) {
    auto room = Tables::GetRoomByID(openingRoomId);
    return room ? Tables::GetRoomByID(room->NextRoom) : nullptr;
}

Room HouseQueries::GetUnlockPreRoomEntry(int awaitedRoomId) {
    auto before = First(Tables::GetRoom().entries,
                        [&](auto room) { return room->NextPreRoomId == awaitedRoomId && room->Id != awaitedRoomId; });
    auto self = Tables::GetRoomByID(awaitedRoomId);
    if (!before || !self || self->NextPreRoomId != awaitedRoomId) return before;
    Log::Error("findRoom Id:{0} RoomId:{1} NextPreRoomId circular reference", before->Id, awaitedRoomId);
    return nullptr;
}

static constexpr int firstMainRoom = 1, firstEventRoom = 1001;

static int newestRoom(int first) {
    auto player = VUserData::Current();
    List<int> visited;
    for (int id = first; player && id > 0 && !visited.Contains(id);) {
        auto room = Tables::GetRoomByID(id);
        if (!room || !player->ownedHouses->isRoomUnlocked(room)) break;
        visited.push_back(id);
        id = room->NextRoom;
    }
    return visited.empty() ? 0 : visited.back();
}

int HouseQueries::GetNewestMainRoom() { return newestRoom(firstMainRoom); }
int HouseQueries::GetNewestEventRoom() { return newestRoom(firstEventRoom); }

Room HouseQueries::GetLatestRoom() {
    return Greatest(&VTableRoom::Entry::Order, Where(Tables::GetRoom().entries, [](auto room) {
        return isOpen(room) && room->Type == VGameTableTools::ROOM_TYPE_MAIN;
    }));
}

Room HouseQueries::GetPreRoomBeforeLatest() {
    auto latest = GetLatestRoom();
    return latest ? GetUnlockSelfRoomEntry(latest->Id) : nullptr;
}

int HouseQueries::GetAllRoomCount(const std::string& roomType) {
    return Where(Tables::GetRoom().entries, [&](auto room) {
        return room->Type == roomType && room->IsForeshow == 0;
    }).Count();
}

bool HouseQueries::CheckConditionRoomFurGroup(Row<VTableFurnitureGroup::Entry> group, Room room) {
    if (!group) {
        Log::Error("CheckConditionRoomFurGroup furGroup entry is null");
        return false;
    }
    if (!room) {
        Log::Error("CheckConditionRoomFurGroup room entry is null");
        return false;
    }
    if (group->ShowType != 0) return false;
    return room->Type != VGameTableTools::ROOM_TYPE_MAIN || group->PriceType == VGameTableTools::coinFurniturePriceType;
}

int HouseQueries::GetTotalFurGroups(int roomId, const FurGroupTest& counts) {
    return counts ? static_cast<int>(std::ranges::count_if(VGameTableTools::GetFurGroupsByRoomId(roomId), counts)) : 0;
}

int HouseQueries::GetFurnitureNextRoom(int roomId) {
    auto room = Tables::GetRoomByID(roomId);
    return room ? GetTotalFurGroups(roomId, [&](auto group) { return CheckConditionRoomFurGroup(group, room); }) : 0;
}

static int groupsNeeded(const std::string& cell, int all) {
    if (cell.empty()) return -1;
    if (cell == "_comp") return all;
    int number = ParseInt(cell);
    return number < 1 || number >= all ? -1 : number;
}

List<KVPair<int, int>> HouseQueries::GetRoomProgressList(Ptr<const VRoomData> room) {
    List<KVPair<int, int>> steps;
    auto row = room ? room->entry() : nullptr;
    if (!row) return steps;
    int all = room->FurnitureNextRoom();
    for (auto& cell : row->ProgressNum) steps.push_back({groupsNeeded(cell, all), steps.Count()});
    std::ranges::stable_sort(steps, {}, &KVPair<int, int>::Key);
    return steps;
}

int HouseQueries::GetRoomProgressIndex(Ptr<const VRoomData> room) {
    for (auto& [groups, reward] : GetRoomProgressList(room))
        if (groups == room->FurnitureOwnedCount()) return reward;
    return -1;
}

List<int> HouseQueries::GetRoomFurnitureBGMS(int roomId) {
    List<int> music;
    for (auto group : VGameTableTools::GetFurGroupsByRoomId(roomId))
        for (int id : group->SelectShow)
            if (auto furniture = Tables::GetFurnitureByID(id); furniture && furniture->MusicBgId != 0)
                music.push_back(furniture->MusicBgId);
    return music;
}

const Rows<VTableFestival>& HouseQueries::GetFestivals() {
    auto& festivals = QueryCaches::fresh._festivals;
    if (festivals.empty())
        festivals = Where(Tables::GetFestival().entries,
                          [](auto festival) { return festival->Platform == "ALL" || festival->Platform == "ANDROID"; });
    return festivals;
}

Festival HouseQueries::GetFestivalByFestivalId(const std::string& festivalId) {
    return First(GetFestivals(), [&](auto festival) { return festival->PlatformId == festivalId; });
}

House HouseQueries::GetFestivalHouse(const std::string& festivalId) {
    auto festival = GetFestivalByFestivalId(festivalId);
    return festival ? Tables::GetHouseByID(festival->FestivalHouseId) : nullptr;
}

const Rows<VTableRoom>& HouseQueries::GetFestivalRooms(const std::string& festivalId) {
    return Remember(QueryCaches::fresh._mapFestivalIdToRoomList, festivalId,
                    [&] { return GetRoomsOfHouse(GetFestivalHouse(festivalId)); });
}

Festival HouseQueries::GetFestivalForRoom(Room room) {
    auto house = room && room->Type == VGameTableTools::ROOM_TYPE_FESTIVAL ? FindHouseForRoom(room->Id) : nullptr;
    return First(GetFestivals(), [&](auto festival) { return house && festival->FestivalHouseId == house->Id; });
}

Festival HouseQueries::GetFestivalForFirstRoom(int roomId) {
    return First(Tables::GetFestival().entries, [&](auto festival) {
        auto house = GetFestivalHouse(festival->PlatformId);  // none for a festival of another platform
        return house && house->Room[0] == roomId;
    });
}
