// The festival whose house has come back, or before it opens the one that the player would get. An empty id: none.
#pragma once
#include "game/tables/queries/Search.h"

class VRoomData;

struct HouseReturnFestival {
    static std::string GetCurFestivalIdAndRoomIds(List<int>& roomIds);
    static std::string GetCurFestivalId();
    static List<int> GetCurRoomIds();
    static Row<VTableFestival::Entry> GetCurFestivalEntry();
    static Row<VTableHouse::Entry> GetCurHouseEntry();
    static std::string GetCanFestivalId(int houseReturnId, List<int>& roomIds);  // that a new period would bring him
    // The festival's rooms that the player has never had, or has lost again.
    static List<int> GetFestivalCanHouseReturnRoomIds(Row<VTableFestival::Entry> festival);
    static Rows<VTableStory> GetFesRoomStorys(int roomId);
    static bool CheckFestivalRoomAllDecorated(const std::string& festivalId);

    // ---- its rooms ----
    static Ref<VRoomData> OwnRoom(int roomId);  // none when he lacks it
    static bool IsRoomDecorated(int roomId);
    static bool IsRoomKept(int roomId);  // he has it, and it has not lapsed

    // ---- where the player is; all false while he visits a friend ----
    static bool CheckIsPlayHouseReturnFestival(const std::string& festivalId);
    static bool CheckIsPlayHouseReturnRoom(int roomId);
    static bool IsInHouseReturnRoom();
    static bool IsInHouseReturnFestival();  // also in a room of it that he has kept
};
