// Houses, their rooms, and how one opens the next.
#pragma once
#include "game/runtime/KVPair.h"
#include "game/tables/queries/Search.h"

class VRoomData;

struct HouseQueries {
    // ---- houses ----
    static Row<VTableHouse::Entry> FindHouseForRoom(int roomId);
    static int GetRoomIndexOfHouse(int houseId, int roomId);
    static Rows<VTableRoom> GetRoomsOfHouse(Row<VTableHouse::Entry> house);  // as its row lists them
    static Rows<VTableRoom> GetRoomsForHouseId(int houseId, const std::string& roomType);
    static Rows<VTableHouse> GetOrderedMainHouse();
    static std::string GetHouseVehicleSfx();  // of the player's newest house
    static bool IsLastRoomOfHouse(Row<VTableRoom::Entry> room);
    static Row<VTableRoom::Entry> GetLastRoom();  // of the game
    static bool IfLastRoomFinish();

    // ---- one room after the other ----
    static Row<VTableRoom::Entry> GetUnlockSelfRoomEntry(int roomId);  // the one before
    static Row<VTableRoom::Entry> GetRoomUnlockNextRoomEntry(int roomId);
    static Row<VTableRoom::Entry> GetUnlockPreRoomEntry(int roomId);  // whose next one waits for this room too
    static int GetNewestMainRoom();                                   // of the player; 0: none
    static int GetNewestEventRoom();
    static Row<VTableRoom::Entry> GetLatestRoom();
    static Row<VTableRoom::Entry> GetPreRoomBeforeLatest();
    static int GetAllRoomCount(const std::string& roomType);

    // ---- how far a room is: its groups that count are those that the next room waits for ----
    using FurGroupTest = Function<bool(Row<VTableFurnitureGroup::Entry>)>;
    static bool CheckConditionRoomFurGroup(Row<VTableFurnitureGroup::Entry> group, Row<VTableRoom::Entry> room);
    static int GetTotalFurGroups(int roomId, const FurGroupTest& counts);
    static int GetFurnitureNextRoom(int roomId);
    // How many groups reach which of the room's rewards, ascending; -1 for a reward that cannot be reached.
    static List<KVPair<int, int>> GetRoomProgressList(Ptr<const VRoomData> room);
    static int GetRoomProgressIndex(Ptr<const VRoomData> room);  // the reward reached right now, or -1
    static List<int> GetRoomFurnitureBGMS(int roomId);           // music that its furniture can play

    // ---- festivals, by their PlatformId ----
    static const Rows<VTableFestival>& GetFestivals();  // of this platform
    static Row<VTableFestival::Entry> GetFestivalByFestivalId(const std::string& festivalId);
    static Row<VTableHouse::Entry> GetFestivalHouse(const std::string& festivalId);
    static const Rows<VTableRoom>& GetFestivalRooms(const std::string& festivalId);
    static Row<VTableFestival::Entry> GetFestivalForRoom(Row<VTableRoom::Entry> room);  // of the type "festival"
    static Row<VTableFestival::Entry> GetFestivalForFirstRoom(int roomId);
};
