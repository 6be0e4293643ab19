// A house of the player's: the rooms of it that he has unlocked, in that order, and the one that he was in last.
#pragma once
#include "game/home/records/VRoomData.h"

class VHouseData : public Object {
public:
    static constexpr int INVALID_HOUSE_ID = -1, INVALID_ROOM_INDEX = -1, FIRST_ROOM_INDEX = 0;
    static constexpr int MAX_ROOM_NUMBER = 10;  // cells of the table; no rule here asks for it
    static constexpr int NEXT_ROOM = -1;        // in place of an id: the one after the current room

    explicit VHouseData(Ref<VOwnedHousesData> ownedHousesData, int houseId = INVALID_HOUSE_ID);
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& json);
    void DropContents();  // before the house is replaced: Refs to its rooms end at once

    int id() const { return m_houseId; }
    Row<VTableHouse::Entry> entry() const { return VTableManager::GetHouseByID(m_houseId); }
    Ref<VOwnedHousesData> ownedHousesData() const { return m_ownedHousesData; }

    List<Ref<VRoomData>> RoomDatas() const;
    Ref<VRoomData> currentRoom() const;  // none until somebody has entered one
    Ref<VRoomData> newestRoom() const;
    int ownedRoomCount() const { return m_rooms.Count(); }
    int totalRoomCount() const;
    std::string roomDesc() const;  // "(2-3)": in house 2 he has come to the third room
    int FurnitureOwnedCount() const;
    int highestRoomFurnitureOwnedCount() const;
    Ref<VFurnitureGroupData> GetFurGroupDataById(int groupId) const;
    bool isRoomUnlocked(Row<VTableRoom::Entry> roomEntry, Ref<VRoomData>& unlockedRoom) const;

    bool setCurrentRoom(Row<VTableRoom::Entry> roomEntry);  // false when the house has no such room
    void resetCurrentRoom();
    void tryUnlockRoom() { addRoom(true, NEXT_ROOM, true); }
    // A room of another house goes to that one. False when the tables have no such room.
    bool addRoom(bool needNotifyDataChange, int unlockRoomId, bool isNotifyNewRoomUnlocked);

    // ---- on their way up to the player ----
    void notifyDataChange() const;
    void notifyUnlockAFurnitureGroup(Ref<VFurnitureGroupData> furnitureGroupData) const;
    void notifyCurRoomBeautyChanged() const;
    void notifyNewRoomUnlocked(Ref<VRoomData> roomData) const;
    void notifyObtainFurnitureGroup(int furnitureGroupId, bool isSpecial) const;
    void notifyObtainFurniture(int furnitureId, bool isSpecial, bool isWatchingVideo) const;
    void notifyRoomDecoratedMark(Ref<VRoomData> roomData) const;

private:
    friend class VOwnedHousesData;
    Ref<VRoomData> renewRoom(int roomId);  // only for a room that it has
    void correctRooms();

    int m_houseId;
    List<Own<VRoomData>> m_rooms;
    int m_roomIndex = INVALID_ROOM_INDEX;
    Ref<VOwnedHousesData> m_ownedHousesData;
};
