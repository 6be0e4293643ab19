// The rooms that belong to chapters of the palace. They lie among the player's others, and are bought with palace
// stars.
#pragma once
#include "game/tables/VTableManager.h"

class VRoomData;

class VPalaceRoomHelper {
public:
    static constexpr const char *PALACE_HOUSE_TYPE = "palace", *PALACE_ROOM_TYPE = "palace";
    static constexpr int REPLACE_FURNITURE_IDX = 10001;  // the look that stands in for the first when it is over

    static bool IsEventExpired(int roomId);  // its season does not run; false outside the palace
    static bool ShouldReplaceSelectId(Row<VTableRoom::Entry> room, Row<VTableFurnitureGroup::Entry> group, int look);
    static Ref<VRoomData> CheckReplacePlaceRoomData(Ref<VRoomData> room);  // where he goes instead; none: he may stay
    static void GoToRoom(int roomId);                                      // when it is downloaded
    static int GetRoomToReturnTo(bool isJumNewestRoom);                    // when he leaves the palace
    static bool IsRoomResourceDownloadedOrReady(int roomId, bool checkReady);

    static bool AnyPalaceFurnitureGroupUnlocked();  // he has bought furniture there
    static bool IsAllPalaceRoomDecorated();         // those that he has
    static bool IsShowPalaceStarLabelInMainDialog();
    static int GetCanUnlockFurnitureCount(int roomId);  // with his stars
    static void ShowPalaceGetStarDialog(int roomId);

    // After the season gems make up for the stars that he lacks. None: it cannot be bought any more.
    struct Price {
        int stars = 0, gems = 0;
    };
    static std::optional<Price> PriceOf(Row<VTableFurnitureGroup::Entry> group);
};
