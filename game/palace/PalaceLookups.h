// What belongs to what, and what is in view; -1: nothing.
#pragma once
#include "game/tables/VTableManager.h"

struct PalaceLookups {
    static int GetPalaceIdByChapterId(int chapterId);
    static int GetPalaceChapterIdByRoomId(int roomId);
    static int GetPalaceIdByRoomId(int roomId) { return GetPalaceIdByChapterId(GetPalaceChapterIdByRoomId(roomId)); }
    static int GetPalaceChapterIdByHouseId(int houseId);
    static List<int> GetPalaceListByChapterId(int chapterId);  // the pieces of its collection
    static int GetMainPlaceDialogChapterId();                  // of the map in view
    static int GetMainPalaceRoomChapterId();                   // of the room in view
    static int GetCurPalaceChapterIdByDialog();
    // True when `cond` fails; then the testers' panel shows the value.
    static bool SendErrorMsg(bool cond, const std::string& value, const std::string& key = "MainPalaceDialog");
};
