// What belongs to what, and what is in view; -1: nothing.
#pragma once
#include "game/room/EnterRoomReason.h"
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
    static bool CheckJumpRoomNotTriggerStory(const std::string& reason) {
        return reason == EnterRoomReason::PalaceJumpRoomShowDialog;
    }
    static bool CheckEventCanOpen(Row<VTableEvent::Entry> eventEntry);  // offers for newcomers wait for their time
    static bool SendErrorMsg(bool cond, const std::string& value, const std::string& key = "MainPalaceDialog");
};
