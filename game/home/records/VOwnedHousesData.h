// The player's home: his houses, their rooms, and their furniture groups. A friend's home is the same without a player:
// it tells nobody of its changes.
//
//   auto room = VUserData::Current()->ownedHouses->currentRoom();
//
// Every load replaces all that is inside, and a reset replaces a room. So hold them as Refs, and ask before use.
#pragma once
#include "game/home/records/VHouseData.h"

class VUserData;

class VOwnedHousesData : public Object {
public:
    using HouseEntry = Row<VTableHouse::Entry>;
    using RoomEntry = Row<VTableRoom::Entry>;
    static constexpr int INVALID_HOUSE_INDEX = -1;
    static constexpr int FIRST_ROOM_ID = 1;  // everybody has it, and it ships with the game

    explicit VOwnedHousesData(Ref<VUserData> userData = nullptr) : m_userData(userData) {}
    void ToJson(JsonWriter& to) const;
    void FromJson(const Json& json);  // raises an error when a list is missing
    Ref<VUserData> UserData() const { return m_userData; }

    // ---- where the player is; no unlock moves him ----
    Ref<VHouseData> currentHouse();  // a new player gets his first one now
    Ref<VRoomData> currentRoom();    // the one of currentHouse()
    Ref<VHouseData> GetCurHouse() const;
    void addFirstHouse();
    bool setCurrentRoom(RoomEntry roomEntry);  // false when he does not have it
    void setFirstRoomAsCurrentOne();

    // ---- what he has ----
    List<Ref<VHouseData>> houses() const;  // in the order in which they came
    Ref<VHouseData> getUnlockedHouse(HouseEntry row) const;
    bool isHouseUnlocked(HouseEntry row) const { return bool(getUnlockedHouse(row)); }
    bool isHouseUnlocked(HouseEntry row, Ref<VHouseData>& unlockedHouse) const;
    Ref<VRoomData> getUnlockedRoom(RoomEntry row) const;
    Ref<VRoomData> getUnlockedRoom(int roomId) const { return getUnlockedRoom(VTableManager::GetRoomByID(roomId)); }
    bool isRoomUnlocked(RoomEntry row) const { return bool(getUnlockedRoom(row)); }
    bool isRoomUnlocked(RoomEntry row, Ref<VRoomData>& unlockedRoom) const;
    bool isNextRoomUnlocked();  // after the current one
    Ref<VRoomData> getPreviousRoomData(RoomEntry roomEntry) const;
    Ref<VFurnitureGroupData> GetFurGroupDataById(int groupId) const;
    List<Ref<VRoomData>> GetAllUnlockRoomDatas() const;  // the newest first
    int OwnedRoomCount() const;
    int FurnitureOwnedCount() const;
    int highestRoomFurnitureOwnedCount() const;
    int beautyValueOfNewestRoom() const;

    Ref<VHouseData> newestHouse() const;
    Ref<VRoomData> newestRoom() const;
    Ref<VHouseData> newestMainHouse() const;  // not one that is only announced
    Ref<VRoomData> newestMainRoom() const;    // its last room, of whatever type
    HouseEntry NewestMainHouse() const;       // also one that is only announced
    Ref<VRoomData> MainNewRoomData() const;   // the last room of type "main"
    Ref<VHouseData> SocialNewestHouse() const;
    Ref<VRoomData> SocialNewestRoom() const { return MainNewRoomData(); }

    // ---- what the tables have ----
    static List<HouseEntry> sortedEntries();
    static List<RoomEntry> sortedRoomEntries();
    static bool isHouseForFestival(HouseEntry row);
    static HouseEntry getHouseContainingRoom(RoomEntry roomEntry);
    static bool isRoomTheLastOne(RoomEntry roomEntry) { return roomEntry && roomEntry->NextRoom == 0; }

    // ---- furniture from packs and gifts, which is his also before he has its room ----
    void obtainFurnitureGroup(Row<VTableFurnitureGroup::Entry> furnitureGroupEntry);
    void obtainFurniture(Row<VTableFurniture::Entry> furnitureEntry, bool isWatchingVideo);
    bool ownedFurnitureGroup(int furnitureGroupId) const { return m_ownedFurnitureGroupIds.Has(furnitureGroupId); }
    bool ownedFurnitureGroup(Row<VTableFurnitureGroup::Entry> row) const { return row && ownedFurnitureGroup(row->Id); }
    bool ownedFurniture(int furnitureId) const { return m_ownedFurnitureIds.Has(furnitureId); }
    bool ownedFurniture(Row<VTableFurniture::Entry> row) const { return row && ownedFurniture(row->Id); }
    List<int> GetRoomOwnedFurnitureGroupIds(int roomId) const;
    List<int> GetRoomOwnedFurnitureIds(int roomId) const;

    // ---- unlocking ----
    bool CheckRoomCanUnlock(RoomEntry entry) const;
    bool CheckRoomCanUnlock(int roomId) const { return CheckRoomCanUnlock(VTableManager::GetRoomByID(roomId)); }
    // Its next room may wait for furniture in another one: whether that has enough.
    bool isPreRoomUnlockState(RoomEntry roomEntry) const;
    void tryUnlockRoom(int unlockRoomId, bool needNotifyDataChange, bool isNotifyNewRoomUnlocked);
    void forceUnlockRoom(int unlockRoomId, bool needNotifyDataChange, bool isNotifyNewRoomUnlocked);
    void tryUnlockHouse(int houseId, int unlockRoomId);
    void addHouse(HouseEntry entry, int unlockRoomId, bool needNotifyDataChange, bool isNotifyNewRoomUnlocked);

    // Puts a new room in its place, also without furniture from packs, and returns it. None when he lacks that room.
    Ref<VRoomData> ResetRoomData(Ref<VRoomData> roomData, bool isNotifyChange);

    // ---- to the player ----
    void notifyDataChange() const;
    void notifyUnlockAFurnitureGroup(Ref<VFurnitureGroupData> furnitureGroupData) const;
    void notifyCurRoomBeautyChanged() const;
    void notifyNewRoomUnlocked(Ref<VRoomData> roomData) const;
    void notifyNewHouseUnlocked() const;
    void notifyObtainFurnitureGroup(int furnitureGroupId, bool isSpecial) const;
    void notifyObtainFurniture(int furnitureId, bool isSpecial, bool isWatchingVideo) const;
    void notifyRoomDecoratedMark(Ref<VRoomData> roomData) const;

private:
    void correctHouses();

    List<Own<VHouseData>> m_houses;
    int m_houseIndex = INVALID_HOUSE_INDEX;
    Set<int> m_ownedFurnitureGroupIds, m_ownedFurnitureIds;
    Ref<VUserData> m_userData;
};
