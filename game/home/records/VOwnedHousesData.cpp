/*
 * Keeps a home as a tree of houses and rooms, beside two sets of furniture ids that were obtained
 * apart from any room. The position has two levels: m_houseIndex picks the house, and each house
 * keeps its own current room, so a question about a room goes down the houses until one of them
 * has it. Changes come back up through the notify methods, which do nothing without a player.
 * m_houses is in order of unlocking, while the tables give a second order by Order; the lookups
 * for "newest" and "previous" differ in which of the two they use.
 */
#include "game/home/records/VOwnedHousesData.h"

#include "game/home/records/HomeJson.h"
#include "game/home/records/RecordLists.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"

using Tools = VGameTableTools;

namespace {
constexpr const char* KEY_HOUSES = "houses";
constexpr const char* KEY_HOUSE_INDEX = "houseIndex";
constexpr const char* KEY_OWNED_FURNITURE_GROUP_IDS = "ownedFurnitureGroupIds";
constexpr const char* KEY_OWNED_FURNITURE_IDS = "ownedFurnitureIds";
// For the server, which shows them to friends.
constexpr const char* KEY_NEWEST_ROOM_FURNITURE_VALUE = "newestRoomFurnitureValue";
constexpr const char* KEY_NEWEST_HOUSE_ID = "newestHouseId";
constexpr const char* KEY_NEWEST_ROOM_ID = "newestRoomId";
}  // namespace

// ---- the save ----

void VOwnedHousesData::ToJson(JsonWriter& to) const {
    HomeJson::Write(to, KEY_HOUSES, m_houses);
    HomeJson::Write(to, KEY_HOUSE_INDEX, m_houseIndex);
    HomeJson::Write(to, KEY_OWNED_FURNITURE_GROUP_IDS, m_ownedFurnitureGroupIds);
    HomeJson::Write(to, KEY_OWNED_FURNITURE_IDS, m_ownedFurnitureIds);
    // All three values below describe this one room, or are -1 when no main room is owned. They
    // are derived at each save, and FromJson() does not read them back.
    auto room = SocialNewestRoom();
    HomeJson::Write(to, KEY_NEWEST_ROOM_FURNITURE_VALUE, room ? room->FurnitureOwnedCount() : -1);
    HomeJson::Write(to, KEY_NEWEST_HOUSE_ID, room ? room->houseData()->id() : -1);
    HomeJson::Write(to, KEY_NEWEST_ROOM_ID, room ? room->id() : -1);
}

void VOwnedHousesData::FromJson(const Json& json) {
    // Such a home stays without houses for now; currentHouse() adds the first one when it is
    // asked.
    if (json.empty()) return;  // null, or the {} of a save that is older than houses
    // First, as the rooms ask for them while they are read.
    HomeJson::Require(json, KEY_OWNED_FURNITURE_GROUP_IDS);
    HomeJson::Require(json, KEY_OWNED_FURNITURE_IDS);
    HomeJson::Read(json, KEY_OWNED_FURNITURE_GROUP_IDS, m_ownedFurnitureGroupIds);
    HomeJson::Read(json, KEY_OWNED_FURNITURE_IDS, m_ownedFurnitureIds);

    HomeJson::ReadRecords(json, KEY_HOUSES, this, m_houses);
    HomeJson::Read(json, KEY_HOUSE_INDEX, m_houseIndex);
    // The repair comes first because it can empty the list, and then addFirstHouse() has to fill
    // it again.
    correctHouses();
    addFirstHouse();
}

// Drops the houses that are empty or listed twice. The current one stays current if it can be shown.
void VOwnedHousesData::correctHouses() {
    // Kept by id, since both removals shift positions. With houses 1, 2, 3, of which 1 has no
    // rooms, and index 2, id 3 is remembered; the list becomes 2, 3 and the index 1.
    auto current = GetCurHouse();
    int currentId = current && current->entry() ? current->id() : VHouseData::INVALID_HOUSE_ID;
    std::erase_if(m_houses, [](auto& house) { return house->ownedRoomCount() == 0; });
    DropRepeatedIds(m_houses);
    // If the former house is gone, the first one left becomes current.
    m_houseIndex = m_houses.empty() ? INVALID_HOUSE_INDEX : std::max(IndexOfId(m_houses, currentId), 0);
}

// ---- where the player is ----

Ref<VHouseData> VOwnedHousesData::GetCurHouse() const { return RecordAt(m_houses, m_houseIndex); }

Ref<VHouseData> VOwnedHousesData::currentHouse() {
    // Asking for the current house can therefore change the home, which is why this method is not
    // const. GetCurHouse() only looks.
    addFirstHouse();
    return GetCurHouse();
}

Ref<VRoomData> VOwnedHousesData::currentRoom() {
    auto house = currentHouse();
    return house ? house->currentRoom() : nullptr;
}

void VOwnedHousesData::addFirstHouse() {
    // Makes repeated calls harmless: only a home without houses gets one.
    if (!m_houses.empty()) return;
    auto first = First(sortedEntries());
    if (!first) return;
    addHouse(first, FIRST_ROOM_ID, false, true);
    // GetCurHouse() and not currentHouse(), which would call this method again, without end if no
    // house had been added.
    if (auto house = GetCurHouse(); house && !house->currentRoom())
        setCurrentRoom(VTableManager::GetRoomByID(FIRST_ROOM_ID));
}

bool VOwnedHousesData::setCurrentRoom(RoomEntry roomEntry) {
    for (int index = 0; index < m_houses.Count(); ++index) {
        // The house moves its own index and notifies if that changed, and a house without the room
        // leaves everything as it was.
        if (!RecordAt(m_houses, index)->setCurrentRoom(roomEntry)) continue;
        // Notifies only for a change of house. A move to another house and to a room that was not
        // current there thus notifies twice, the first time while m_houseIndex still names the old
        // house.
        if (std::exchange(m_houseIndex, index) != index) notifyDataChange();
        return true;
    }
    return false;
}

// First by table order, not by unlocking. If he does not own that room, he stays where he is.
void VOwnedHousesData::setFirstRoomAsCurrentOne() { setCurrentRoom(First(sortedRoomEntries())); }

// ---- what he has ----

List<Ref<VHouseData>> VOwnedHousesData::houses() const { return RefsOf(m_houses); }

Ref<VHouseData> VOwnedHousesData::getUnlockedHouse(HouseEntry row) const {
    return row ? RecordAt(m_houses, IndexOfId(m_houses, row->Id)) : nullptr;
}

bool VOwnedHousesData::isHouseUnlocked(HouseEntry row, Ref<VHouseData>& unlockedHouse) const {
    unlockedHouse = getUnlockedHouse(row);
    return bool(unlockedHouse);
}

Ref<VRoomData> VOwnedHousesData::getUnlockedRoom(RoomEntry row) const {
    Ref<VRoomData> room;
    for (auto& house : m_houses)
        if (house->isRoomUnlocked(row, room)) break;
    return room;
}

bool VOwnedHousesData::isRoomUnlocked(RoomEntry row, Ref<VRoomData>& unlockedRoom) const {
    unlockedRoom = getUnlockedRoom(row);
    return bool(unlockedRoom);
}

bool VOwnedHousesData::isNextRoomUnlocked() {
    auto room = currentRoom();
    return room && isRoomUnlocked(Tools::GetRoomUnlockNextRoomEntry(room->id()));
}

// Previous means the row before it in table order, across the border between houses: the first
// room of the second house is preceded by the last room of the first. The result is none for the
// very first room, for an unknown row, and when the room before is not owned.
Ref<VRoomData> VOwnedHousesData::getPreviousRoomData(RoomEntry roomEntry) const {
    RoomEntry previous;
    for (auto row : sortedRoomEntries()) {
        if (roomEntry && row->Id == roomEntry->Id) return getUnlockedRoom(previous);
        previous = row;
    }
    return nullptr;
}

Ref<VFurnitureGroupData> VOwnedHousesData::GetFurGroupDataById(int groupId) const {
    for (auto& house : m_houses)
        if (auto group = house->GetFurGroupDataById(groupId)) return group;
    return nullptr;
}

List<Ref<VRoomData>> VOwnedHousesData::GetAllUnlockRoomDatas() const {
    List<Ref<VRoomData>> rooms;
    for (auto& house : m_houses)
        for (auto& room : house->m_rooms) rooms.push_back(room.get());
    // Turns the order of houses and that of their rooms around together. Rooms 1, 2 in the first
    // house and 5 in the second come out as 5, 2, 1, even if 2 was unlocked after 5.
    std::ranges::reverse(rooms);
    return rooms;
}

int VOwnedHousesData::OwnedRoomCount() const { return GetAllUnlockRoomDatas().Count(); }

int VOwnedHousesData::FurnitureOwnedCount() const {
    int count = 0;
    for (auto& house : m_houses) count += house->FurnitureOwnedCount();
    return count;
}

int VOwnedHousesData::highestRoomFurnitureOwnedCount() const {
    int highest = 0;
    for (auto& house : m_houses) highest = std::max(highest, house->highestRoomFurnitureOwnedCount());
    return highest;
}

int VOwnedHousesData::beautyValueOfNewestRoom() const {
    auto room = newestRoom();
    return room ? room->FurnitureOwnedCount() : 0;
}

// In an empty home the index is -1, for which there is no record.
Ref<VHouseData> VOwnedHousesData::newestHouse() const { return RecordAt(m_houses, m_houses.Count() - 1); }

Ref<VRoomData> VOwnedHousesData::newestRoom() const {
    auto house = newestHouse();
    return house ? house->newestRoom() : nullptr;
}

// The common filter of both lookups for a main house. Houses without a row, of another type or
// with an Order of 0 or less are left out.
static Rows<VTableHouse> mainRowsOf(const List<Own<VHouseData>>& houses) {
    Rows<VTableHouse> rows;
    for (auto& house : houses)
        if (auto row = house->entry(); row && row->HouseType == Tools::HOUSE_TYPE_MAIN && row->Order > 0)
            rows.push_back(row);
    return rows;
}

// Goes by the greatest Order, not by the last unlock. With main houses of Order 1, 2 and 3, where
// the third has IsForeshow set, this gives the second and NewestMainHouse() the third.
Ref<VHouseData> VOwnedHousesData::newestMainHouse() const {
    auto open = Where(mainRowsOf(m_houses), [](auto row) { return row->IsForeshow == 0; });
    return getUnlockedHouse(Greatest(&VTableHouse::Entry::Order, open));
}

Ref<VRoomData> VOwnedHousesData::newestMainRoom() const {
    auto house = newestMainHouse();
    return house ? house->newestRoom() : nullptr;
}

VOwnedHousesData::HouseEntry VOwnedHousesData::NewestMainHouse() const {
    auto rows = SortedBy(&VTableHouse::Entry::Order, mainRowsOf(m_houses));
    return rows.empty() ? nullptr : rows.back();
}

Ref<VRoomData> VOwnedHousesData::MainNewRoomData() const {
    // The list starts with the newest, so the first match is the last main room, even when rooms
    // of other types came after it.
    return First(GetAllUnlockRoomDatas(), [](auto room) { return room->IsOfType(Tools::ROOM_TYPE_MAIN); });
}

Ref<VHouseData> VOwnedHousesData::SocialNewestHouse() const {
    auto room = MainNewRoomData();
    return room ? room->houseData() : nullptr;
}

// ---- what the tables have ----

Rows<VTableHouse> VOwnedHousesData::sortedEntries() {
    return SortedBy(&VTableHouse::Entry::Order, Where(VTableManager::GetHouse().entries));
}

// Rooms are sorted inside their house and the houses among themselves, so the Order of a room is
// compared only with others of the same house. getPreviousRoomData() depends on this sequence.
Rows<VTableRoom> VOwnedHousesData::sortedRoomEntries() {
    Rows<VTableRoom> rooms;
    for (auto house : sortedEntries())
        for (auto room : SortedBy(&VTableRoom::Entry::Order, Tools::GetRoomsOfHouse(house))) rooms.push_back(room);
    return rooms;
}

bool VOwnedHousesData::isHouseForFestival(HouseEntry row) {
    // One room of the festival type is enough.
    return row && !Tools::GetRoomsForHouseId(row->Id, Tools::ROOM_TYPE_FESTIVAL).empty();
}

VOwnedHousesData::HouseEntry VOwnedHousesData::getHouseContainingRoom(RoomEntry roomEntry) {
    if (!roomEntry) return nullptr;
    auto holding = Where(sortedEntries(), [&](auto house) { return Holds(house->Room, roomEntry->Id); });
    return holding.empty() ? nullptr : holding.back();  // of two that list it, the later one
}

// ---- furniture from packs and gifts ----

void VOwnedHousesData::obtainFurnitureGroup(Row<VTableFurnitureGroup::Entry> furnitureGroupEntry) {
    // Add() fails for an id that is already there, so a group obtained again causes no
    // notification. The id is stored before anybody is told, so whoever reacts already finds it
    // owned.
    if (!furnitureGroupEntry || !m_ownedFurnitureGroupIds.Add(furnitureGroupEntry->Id)) return;
    notifyObtainFurnitureGroup(furnitureGroupEntry->Id, true);
    notifyDataChange();
}

void VOwnedHousesData::obtainFurniture(Row<VTableFurniture::Entry> furnitureEntry, bool isWatchingVideo) {
    if (!furnitureEntry || !m_ownedFurnitureIds.Add(furnitureEntry->Id)) return;
    notifyObtainFurniture(furnitureEntry->Id, true, isWatchingVideo);
    notifyDataChange();
}

// Returns a list of its own, so ResetRoomData() can remove ids from the set while it walks through
// the result. Ids that have lost their table row are left out.
List<int> VOwnedHousesData::GetRoomOwnedFurnitureGroupIds(int roomId) const {
    List<int> ids;
    for (int id : m_ownedFurnitureGroupIds)
        if (auto group = VTableManager::GetFurnitureGroupByID(id); group && group->RoomId == roomId) ids.push_back(id);
    return ids;
}

// A piece belongs to the room if one of the room's groups has it in SelectShow. A piece that two
// groups show is listed twice.
List<int> VOwnedHousesData::GetRoomOwnedFurnitureIds(int roomId) const {
    auto groups = Tools::GetFurGroupsByRoomId(roomId);
    List<int> ids;
    for (int id : m_ownedFurnitureIds)
        for (auto group : groups)
            for (int shown : group->SelectShow)
                if (shown == id) ids.push_back(id);
    return ids;
}

Ref<VRoomData> VOwnedHousesData::ResetRoomData(Ref<VRoomData> roomData, bool isNotifyChange) {
    if (!roomData) return nullptr;
    const int roomId = roomData->id();
    // Looked up by id, so renewRoom() is called only on a house that really has the room.
    auto house = First(houses(), [&](auto house) { return IndexOfId(house->m_rooms, roomId) >= 0; });
    if (!house) return nullptr;
    // Before the new room is made: it would take what is still owned for new, and leave those groups closed.
    for (int id : GetRoomOwnedFurnitureGroupIds(roomId)) m_ownedFurnitureGroupIds.Remove(id);
    for (int id : GetRoomOwnedFurnitureIds(roomId)) m_ownedFurnitureIds.Remove(id);
    // Ends the old room, and with it the Ref that the caller passed in. Work has to go on with the
    // returned one.
    auto fresh = house->renewRoom(roomId);
    if (isNotifyChange) notifyDataChange();
    return fresh;
}

// ---- to the player ----

void VOwnedHousesData::notifyDataChange() const {
    if (m_userData) m_userData->NotifyDataChange();
}
void VOwnedHousesData::notifyUnlockAFurnitureGroup(Ref<VFurnitureGroupData> furnitureGroupData) const {
    if (m_userData) m_userData->NotifyUnlockAFurnitureGroup(furnitureGroupData.get());
}
void VOwnedHousesData::notifyCurRoomBeautyChanged() const {
    if (m_userData) m_userData->NotifyCurRoomBeautyChanged();
}
void VOwnedHousesData::notifyNewRoomUnlocked(Ref<VRoomData> roomData) const {
    // The second argument is the neighbour by table order and can be null.
    if (m_userData) m_userData->NotifyNewRoomUnlocked(roomData.get(), getPreviousRoomData(roomData->entry()).get());
}
void VOwnedHousesData::notifyNewHouseUnlocked() const {
    if (!m_userData || m_houses.empty()) return;
    // Here the companion is the house unlocked just before, not the neighbour in the tables. With
    // a single house the index is 1 - 2 = -1, and null is passed.
    m_userData->NotifyNewHouseUnlocked(newestHouse().get(), RecordAt(m_houses, m_houses.Count() - 2).get());
}
void VOwnedHousesData::notifyObtainFurnitureGroup(int furnitureGroupId, bool isSpecial) const {
    if (m_userData) m_userData->NotifyObtainFurnitureGroup(furnitureGroupId, isSpecial);
}
void VOwnedHousesData::notifyObtainFurniture(int furnitureId, bool isSpecial, bool isWatchingVideo) const {
    if (m_userData) m_userData->NotifyObtainFurniture(furnitureId, isSpecial, isWatchingVideo);
}
void VOwnedHousesData::notifyRoomDecoratedMark(Ref<VRoomData> roomData) const {
    if (m_userData) m_userData->NotifyRoomDecoratedMark(roomData.get());
}
