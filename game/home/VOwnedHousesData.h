// The player's houses, rooms and furniture. NOT THERE YET: nothing can be bought; tests say what there is.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/tables/queries/HouseQueries.h"

class VFurnitureGroupData {
public:
    int id = 0;
    bool isDecorated = false;
    int selectShowId = -1;  // the chosen look; -1: none yet
    Set<int> ownedSelectShowIds{};

    Row<VTableFurnitureGroup::Entry> entry() const { return VTableManager::GetFurnitureGroupByID(id); }
    bool decorated() const { return isDecorated; }
    bool selectShowIdInvalid() const { return selectShowId == -1; }
    bool hasOwnedSelectShowId(int look) const { return ownedSelectShowIds.Has(look); }
    int GetSelectShowIdByFurId(int furniture) const {
        int look = IndexOf(entry()->SelectShow, furniture);
        return look < 0 ? -1 : look + 1;
    }
    Row<VTableFurniture::Entry> decoratedFurnitureEntry() const {
        return decorated() ? VTableManager::GetFurnitureByID(entry()->GetSelectShowByIndex(selectShowId - 1)) : nullptr;
    }
};

class VRoomData {
public:
    int id = 0;
    List<VFurnitureGroupData> furnitureGroups{};
    int music = 0;

    int LatestFurBGM() const { return music; }  // the audio that its furniture chose; 0: none
    Row<VTableRoom::Entry> entry() const { return VTableManager::GetRoomByID(id); }
    Ptr<const VFurnitureGroupData> GetFurGroupDataById(int group) const {
        for (auto& one : furnitureGroups)
            if (one.id == group) return &one;
        return nullptr;
    }
    int FurnitureNextRoom() const { return HouseQueries::GetFurnitureNextRoom(id); }
    int FurnitureOwnedCount() const {
        return static_cast<int>(std::ranges::count_if(furnitureGroups, [&](auto& group) {
            return group.decorated() && !group.selectShowIdInvalid() &&
                   HouseQueries::CheckConditionRoomFurGroup(group.entry(), entry());
        }));
    }
};

class VHouseData {
public:
    int id = 0;
    Ptr<const VRoomData> room{};

    Ptr<const VRoomData> currentRoom() const { return room; }
};

class VOwnedHousesData : public KeptRecord {
public:
    using KeptRecord::KeptRecord;
    List<VRoomData> rooms;
    Ptr<const VHouseData> house;
    Row<VTableHouse::Entry> newestMainHouse;
    Set<int> ownedFurnitureIds, ownedFurnitureGroupIds;  // from packages and gifts
    static inline int furniture = 1;                     // tests take it away

    Ptr<const VRoomData> getUnlockedRoom(Row<VTableRoom::Entry> row) const {
        for (auto& room : rooms)
            if (row && room.id == row->Id) return &room;
        return nullptr;
    }
    bool isRoomUnlocked(Row<VTableRoom::Entry> row) const { return !!getUnlockedRoom(row); }
    bool isRoomUnlocked(Row<VTableRoom::Entry> row, Ptr<VRoomData>& unlockedRoom) {
        unlockedRoom = const_cast<VRoomData*>(getUnlockedRoom(row).get());
        return !!unlockedRoom;
    }
    Ptr<VRoomData> getPreviousRoomData(Row<VTableRoom::Entry> row) {
        for (size_t i = 1; i < rooms.size(); ++i)
            if (rooms[i].id == row->Id) return &rooms[i - 1];
        return nullptr;
    }
    void obtainFurniture(Row<VTableFurniture::Entry> row, bool /*isWatchingVideo*/) { ownedFurnitureIds.Add(row->Id); }
    void obtainFurnitureGroup(Row<VTableFurnitureGroup::Entry> row) { ownedFurnitureGroupIds.Add(row->Id); }
    bool ownedFurniture(int id) const { return ownedFurnitureIds.Has(id); }
    bool ownedFurnitureGroup(int id) const { return ownedFurnitureGroupIds.Has(id); }
    Ptr<const VHouseData> currentHouse() const { return house; }
    Row<VTableHouse::Entry> NewestMainHouse() const { return newestMainHouse; }
    int FurnitureOwnedCount() const { return furniture; }
    void forceUnlockRoom(int /*roomId*/, bool /*notify*/, bool /*announce*/) {}
};
