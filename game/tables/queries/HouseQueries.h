// Houses, their rooms, and how one opens the next.
#pragma once
#include "game/runtime/KVPair.h"
#include "game/tables/queries/Search.h"

class VRoomData;

struct HouseQueries {
    // ---- houses ----
    static Row<VTableHouse::Entry> FindHouseForRoom(int roomId);  // not for a room behind an empty place
    static int GetRoomIndexOfHouse(int houseId, int roomId);
    static Rows<VTableRoom> GetRoomsOfHouse(Row<VTableHouse::Entry> house);                // all, as its row lists them
    static Rows<VTableRoom> GetRoomsForHouseId(int houseId, const std::string& roomType);  // those of that type
    static Rows<VTableHouse> GetOrderedMainHouse();
    static std::string GetHouseVehicleSfx();  // of the player's newest house
    static bool IsLastRoomOfHouse(Row<VTableRoom::Entry> room);

    // ---- one room opens the next. Here 1 opens 2, and 2 waits for the progress of 8 too ----
    static Row<VTableRoom::Entry> GetUnlockSelfRoomEntry(int openedRoomId);       // of 2: 1
    static Row<VTableRoom::Entry> GetRoomUnlockNextRoomEntry(int openingRoomId);  // of 1: 2
    static Row<VTableRoom::Entry> GetUnlockPreRoomEntry(int awaitedRoomId);       // of 8: 1

    // ---- how far the player has come on that way: the id of a room, or 0 ----
    static int GetNewestMainRoom();
    static int GetNewestEventRoom();

    // ---- where the way ends, for everybody; rooms that are only announced don't count ----
    static Row<VTableRoom::Entry> GetLatestRoom();           // the last main room in the order of the room list
    static Row<VTableRoom::Entry> GetPreRoomBeforeLatest();  // the room that opens the latest room
    static Row<VTableRoom::Entry> GetLastRoom();  // the last room of the newest main house, whatever its type
    static bool IfLastRoomFinish();               // the player has furnished the last room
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
