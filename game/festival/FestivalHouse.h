// The house of a festival: one or two rooms, which most players lose some time after it.
#pragma once
#include "game/tables/queries/Search.h"

class VOwnedHousesData;
class VRoomData;

struct FestivalHouse {
    static int GetFestivalFirstRoomId(const std::string& id);  // -1: none
    static int CurrentFestivalFirstRoom1();                    // -1: none
    static int CurrentFestivalFirstRoom2();                    // its second room; 0: it has one only, -2: none
    static int GetFestivalRoomCount(const std::string& id);
    static Rows<VTableRoom> GetFestivalRooms(const std::string& id);
    static List<Ref<VRoomData>> GetFestivalAllUnlockRooms(const std::string& id);
    static bool CheckFestivalAllUnlockRooms(const std::string& id);  // he has them all, and keeps them
    static int GetFestivalLastUnlockRoomId(const std::string& id);   // -1: none; 0: it has no house
    static Ref<VRoomData> GetNewestUnlockedRoom(int festivalRowId);
    static bool HasFestivalRoomEntered(int festivalRowId);
    static Ref<VRoomData> GetFestivalRoomData(const std::string& id);    // the first that he has not furnished
    static std::string GetFestivalIdForRoomId(int roomId);               // empty: none
    static Row<VTableItem::Entry> GetItemFestivalForRoomId(int roomId);  // the currency of the room's festival
    static bool CheckFestivalLastUnlockRoomDecorated(const std::string& id);
    static bool IsFestivalAllRoomsDecorated(int festivalRowId);
    static double GetFestivalSecondRoomUnlockCountdown(const std::string& id);  // seconds; 0: nothing to wait for
    static double CurrentFestivalSecondRoomUnlockCountdown();
    // Rooms of festivals that are over, whose content is no longer kept; of a friend's houses or the player's own.
    static List<int> DeprecatedFestivalRoomIds(Ptr<VOwnedHousesData> friendOwnedHousesData = nullptr);
    static bool CheckDeprecatedFestivalRoom(int roomId, Ptr<VOwnedHousesData> friendOwnedHousesData);

    // ---- the ways there: a button at home, and the festival's dialog ----
    static bool ShouldShowFestivalRoomShortcut();
    static void RecordDetailDialogOpen();
    // The preference that keeps on which day of the year that dialog was opened last.
    static std::string GetStoryTriggerKey(const std::string& id) { return id + DETAIL_UI_POPUP_SFX; }
    static constexpr const char* DETAIL_UI_POPUP_SFX = "_poped_day";
};
