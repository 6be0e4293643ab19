/*
 * Holds the unlocked rooms of one house in order of arrival, so that the last element is the
 * newest, and an index to the current one. Table rows and ids are turned into positions in m_rooms
 * before a room is touched. What reaches beyond the house goes to the owning VOwnedHousesData:
 * unlocks in another house, resets, and the notify calls, which are passed straight on. After a
 * load, correctRooms() has to run before the index can be relied on.
 */
#include "game/home/records/HomeJson.h"
#include "game/home/records/RecordLists.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/tables/VGameTableTools.h"

namespace {
constexpr const char* KEY_HOUSE_ID = "houseId";
constexpr const char* KEY_ROOMS = "rooms";
constexpr const char* KEY_ROOM_INDEX = "roomIndex";
}  // namespace

VHouseData::VHouseData(Ref<VOwnedHousesData> ownedHousesData, int houseId)
    : m_houseId(houseId), m_ownedHousesData(ownedHousesData) {}

// ---- the save ----

void VHouseData::ToJson(JsonWriter& to) const {
    HomeJson::Write(to, KEY_HOUSE_ID, m_houseId);
    HomeJson::Write(to, KEY_ROOMS, m_rooms);
    HomeJson::Write(to, KEY_ROOM_INDEX, m_roomIndex);
}

void VHouseData::FromJson(const Json& json) {
    if (json.is_null()) return;
    HomeJson::Read(json, KEY_HOUSE_ID, m_houseId);
    // Each room gets this house as its parent while it is read.
    HomeJson::ReadRecords(json, KEY_ROOMS, this, m_rooms);
    HomeJson::Read(json, KEY_ROOM_INDEX, m_roomIndex);
    correctRooms();
}

void VHouseData::DropContents() {
    for (auto& room : m_rooms) room->DropContents();
    m_rooms.clear();
}

// Drops the rooms that are listed twice. The current one stays current if it can be shown.
void VHouseData::correctRooms() {
    // The current room is remembered by id, because dropping entries shifts positions. With ids 4,
    // 4, 5 and index 2, id 5 is kept; the list becomes 4, 5 and the index 1.
    auto current = currentRoom();
    int currentId = current && current->entry() ? current->id() : VRoomData::INVALID_ROOM_ID;
    DropRepeatedIds(m_rooms);
    // An id that is not found gives -1, which max() turns into the first room. So a loaded house
    // with rooms always has a current one.
    m_roomIndex = m_rooms.empty() ? INVALID_ROOM_INDEX : std::max(IndexOfId(m_rooms, currentId), FIRST_ROOM_INDEX);
}

// ---- its rooms ----

List<Ref<VRoomData>> VHouseData::RoomDatas() const { return RefsOf(m_rooms); }
Ref<VRoomData> VHouseData::currentRoom() const { return RecordAt(m_rooms, m_roomIndex); }
Ref<VRoomData> VHouseData::newestRoom() const { return RecordAt(m_rooms, m_rooms.Count() - 1); }

int VHouseData::totalRoomCount() const {
    auto row = entry();
    // A house without a table row has a total of 0, which also keeps roomDesc() from using a
    // missing entry().
    return row ? static_cast<int>(UpToGap(row->Room).size()) : 0;
}

// Progress is measured by table Order, not by the number of rooms owned. If house 2 has rooms of
// Order 1 to 4 and he owns main rooms of Order 1 and 3, highestOrder is 3, three rows are at or
// below it, and the text is "(2-3)".
std::string VHouseData::roomDesc() const {
    int highestOrder = 0;
    for (auto& room : m_rooms)
        if (room->IsOfType(VGameTableTools::ROOM_TYPE_MAIN))
            highestOrder = std::max(highestOrder, room->entry()->Order);
    int reached = 0;
    for (int index = 0; index < totalRoomCount(); ++index) {
        auto room = VTableManager::GetRoomByID(entry()->GetRoomByIndex(index));
        if (room && room->Order <= highestOrder) ++reached;
    }
    return Format("({0}-{1})", m_houseId, reached);
}

int VHouseData::FurnitureOwnedCount() const {
    int count = 0;
    for (auto& room : m_rooms) count += room->FurnitureOwnedCount();
    return count;
}

int VHouseData::highestRoomFurnitureOwnedCount() const {
    int highest = 0;
    for (auto& room : m_rooms) highest = std::max(highest, room->FurnitureOwnedCount());
    return highest;
}

Ref<VFurnitureGroupData> VHouseData::GetFurGroupDataById(int groupId) const {
    for (auto& room : m_rooms)
        if (auto group = room->GetFurGroupDataById(groupId)) return group;
    return nullptr;
}

bool VHouseData::isRoomUnlocked(Row<VTableRoom::Entry> roomEntry, Ref<VRoomData>& unlockedRoom) const {
    // The out parameter is written on failure too, so a Ref from an earlier call does not survive
    // a miss.
    unlockedRoom = roomEntry ? RecordAt(m_rooms, IndexOfId(m_rooms, roomEntry->Id)) : nullptr;
    return bool(unlockedRoom);
}

bool VHouseData::setCurrentRoom(Row<VTableRoom::Entry> roomEntry) {
    int index = roomEntry ? IndexOfId(m_rooms, roomEntry->Id) : INVALID_ROOM_INDEX;
    if (index == INVALID_ROOM_INDEX) return false;
    // The exchange stores the new index and yields the old one. Choosing the room that is already
    // current succeeds without a notification.
    if (std::exchange(m_roomIndex, index) != index) notifyDataChange();
    return true;
}

void VHouseData::resetCurrentRoom() {
    auto room = currentRoom();
    if (!room) return;
    // Read before the reset, which ends the old room. The flag is then carried over to the new
    // one.
    bool isRoomReturn = room->IsRoomReturn();
    // The owner does the reset because it also holds the furniture from packs. It is told not to
    // notify, so that the one notification goes out after the flag is back in place.
    m_ownedHousesData->ResetRoomData(room, false)->ChangeRoomReturn(isRoomReturn);
    notifyDataChange();
}

Ref<VRoomData> VHouseData::renewRoom(int roomId) {
    // There is no check for a missing id: -1 would become a huge index. ResetRoomData() first
    // looks for a house that holds the room.
    auto& room = m_rooms[static_cast<size_t>(IndexOfId(m_rooms, roomId))];
    room->DropContents();
    // The new room takes the same slot, so m_roomIndex and the order of arrival stay valid.
    room = Own<VRoomData>::Make(this, roomId);
    return room.get();
}

bool VHouseData::addRoom(bool needNotifyDataChange, int unlockRoomId, bool isNotifyNewRoomUnlocked) {
    auto row = VTableManager::GetRoomByID(unlockRoomId);
    // NEXT_ROOM stands for the room that the tables put after the current one, so its row is
    // looked up anew from there.
    if (unlockRoomId == NEXT_ROOM && currentRoom())
        row = VGameTableTools::GetRoomUnlockNextRoomEntry(currentRoom()->id());
    auto house = row ? VGameTableTools::FindHouseForRoom(row->Id) : nullptr;
    if (!house) return false;
    // The next room may belong to another house. That unlock is handed to the owner without the
    // two notify flags, and true here does not tell whether anything was added.
    if (house->Id != m_houseId) {
        m_ownedHousesData->tryUnlockHouse(house->Id, row->Id);
        return true;
    }
    // Asks all houses, not just this one, and keeps a room from being added twice.
    if (m_ownedHousesData->isRoomUnlocked(row)) return true;

    // Must go to the end, as newestRoom() below takes the last element. The current room does not
    // change.
    m_rooms.push_back(Own<VRoomData>::Make(this, row->Id));
    if (needNotifyDataChange) notifyDataChange();
    if (isNotifyNewRoomUnlocked) notifyNewRoomUnlocked(newestRoom());
    return true;
}

// ---- on their way up to the player ----

void VHouseData::notifyDataChange() const { m_ownedHousesData->notifyDataChange(); }
void VHouseData::notifyUnlockAFurnitureGroup(Ref<VFurnitureGroupData> furnitureGroupData) const {
    m_ownedHousesData->notifyUnlockAFurnitureGroup(furnitureGroupData);
}
void VHouseData::notifyCurRoomBeautyChanged() const { m_ownedHousesData->notifyCurRoomBeautyChanged(); }
void VHouseData::notifyNewRoomUnlocked(Ref<VRoomData> roomData) const {
    m_ownedHousesData->notifyNewRoomUnlocked(roomData);
}
void VHouseData::notifyObtainFurnitureGroup(int furnitureGroupId, bool isSpecial) const {
    m_ownedHousesData->notifyObtainFurnitureGroup(furnitureGroupId, isSpecial);
}
void VHouseData::notifyObtainFurniture(int furnitureId, bool isSpecial, bool isWatchingVideo) const {
    m_ownedHousesData->notifyObtainFurniture(furnitureId, isSpecial, isWatchingVideo);
}
void VHouseData::notifyRoomDecoratedMark(Ref<VRoomData> roomData) const {
    m_ownedHousesData->notifyRoomDecoratedMark(roomData);
}
