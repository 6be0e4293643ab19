// Which houses and rooms the room list shows under each of its tabs, and when those of festivals and palaces are gone.
#pragma once
#include "game/home/chapters/ShownHome.h"
#include "game/tables/VTableManager.h"

NAMED_ENUM(VRoomChapterCurrentRoomType, Invalid, Normal, Event, Festival, Pet, Palace)

class VRoomChapterHelper : public ShownHome {
public:
    using House = Row<VTableHouse::Entry>;
    using Room = Row<VTableRoom::Entry>;
    using RoomType = VRoomChapterCurrentRoomType;

    static RoomType RoomTypeOf(Room room);

    // ---- the lists ----
    static List<House> FilterHouseEntries(RoomType roomType);
    static List<Room> GetFilterRoomEntries(House house, RoomType roomType);
    // Leaves out the rooms that are only announced, but for the first one in the last main house.
    static List<Room> DeduplicateForeshowRoomEntries(const List<Room>& rooms, House house);
    static House GetNewestUnlockHouse(RoomType roomType);  // of palaces the first one
    static Room GetNewestUnlockRoom(RoomType roomType);    // none in a palace

    static bool IsForeshowHouseEntry(House house) { return house && house->IsForeshow == 1; }
    static bool IsForeshowRoomEntry(Room room) { return room && room->IsForeshow == 1; }
    // Locked rooms don't count. The pet's house never is, since the list opens it on its newest room.
    static bool IsHouseFullyDecorated(House house, RoomType roomType);
    static bool IsAnyEventRoomUnlocked();
    static bool IsEventRoomContainedForHouse(House house);
    static bool IsEventRoomUnlockedForHouse(House house);

    // ---- festivals ----
    static std::string GetFestivalIdForHouse(House house);  // empty: none
    static bool IsFestivalHouseInPreNotice(House house);
    static bool IsFestivalHouseInPreNoticeAndResourceReady(House house);
    static bool IsFestivalRoomExpired(Room room, bool ignoreHouseReturnPlayCheck);  // the player's own, also on a visit
    static bool IsFestivalHouseExpired(House house);
    static bool IsFestivalHouseAvailable(House house);
    static bool IsAnyFestivalHouseAvailable();

    // ---- palaces ----
    static bool IsPalaceHouseAvailable(House house);
    static bool IsPalaceHouseExpired(House house);
    static bool IsPalaceHouseInPreNoticeAndResourceReady(House house);  // who asks knows that it is announced
};
