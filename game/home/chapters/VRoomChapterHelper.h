// Which houses and rooms the room list shows under each of its tabs, and when those of festivals and palaces are gone.
#pragma once
#include "game/tables/VTableManager.h"

class VFestivalGiftData;
class VOwnedHousesData;
class VRoomData;

NAMED_ENUM(VRoomChapterCurrentRoomType, Invalid, Normal, Event, Festival, Pet, Palace)

class VRoomChapterHelper {
public:
    using House = Row<VTableHouse::Entry>;
    using Room = Row<VTableRoom::Entry>;
    using RoomType = VRoomChapterCurrentRoomType;

    // What the room list shows; it writes them.
    static inline House PreviousHouseEntry, CurrentHouseEntry;
    static inline Room PreviousRoomEntry, CurrentRoomEntry;
    static inline RoomType CurrentRoomType = RoomType::Invalid;
    static RoomType RoomTypeOf(Room room);

    // ---- whose home is shown: the player's or a friend's; none and false without the home logic ----
    static Ref<VOwnedHousesData> OwnedHouses();
    static bool IsInMySweetHome();
    static Ref<VRoomData> ShownRoom();
    static Ref<VRoomData> OwnShownRoom();                  // none in a friend's home
    static bool ShowsGifts(Ptr<VFestivalGiftData> gifts);  // once they are opened, and only at home

    // ---- the lists ----
    static List<House> FilterHouseEntries(RoomType roomType);                   // Invalid: of the current tab
    static List<Room> GetFilterRoomEntries(House house);                        // of the current tab
    static List<Room> DeduplicateForeshowRoomEntries(const List<Room>& rooms);  // only the last house announces one
    static House GetNewestUnlockHouse(RoomType roomType);
    static Room GetNewestUnlockRoom(RoomType roomType);

    static bool IsForeshowHouseEntry(House house) { return house && house->IsForeshow == 1; }
    static bool IsForeshowRoomEntry(Room room) { return room && room->IsForeshow == 1; }
    static bool IsHouseFullyDecorated(House house, RoomType roomType);  // locked rooms don't count
    static bool IsAnyEventRoomUnlocked();
    static bool IsEventRoomContainedForHouse(House house);
    static bool IsEventRoomUnlockedForHouse(House house);

    // ---- festivals ----
    static std::string GetFestivalIdForHouse(House house);  // empty: none
    static bool IsFestivalHouseInPreNotice(House house);
    static bool IsFestivalHouseInPreNoticeAndResourceReady(House house);
    static bool IsFestivalRoomExpired(Room room, bool ignoreHouseReturnPlayCheck);  // for the player, whoever is shown
    static bool IsFestivalHouseExpired(House house);
    static bool IsFestivalHouseAvailable(House house);
    static bool IsAnyFestivalHouseAvailable();

    // ---- palaces ----
    static bool IsPalaceHouseAvailable(House house);
    static bool IsPalaceHouseExpired(House house);
    static bool IsPalaceHouseInPreNoticeAndResourceReady(House house);
};
