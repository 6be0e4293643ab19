#pragma once
#include "game/tables/Table.h"

// One row per room.
struct VTableRoom : Table {
    COLUMNS("room", ID_ID, ID_NAME, ID_MIN_NATIVE_VER, ID_ORDER, ID_TYPE, ID_IS_FORESHOW, ID_TITLE, ID_DESC,
            ID_ROOMLIST_DESC, ID_ROOMLIST_LOCKED_DESC, ID_SIMPLE_UNLOCK_ICON, ID_NEXT_ROOM, ID_LEVEL_NEXT_ROOM,
            ID_HIDE_LOCKED, ID_NEXT_PRE_ROOM_ID, ID_NEXT_PRE_ROOM_MIN_FURNITURE, ID_ICON_FURNITURE_GROUP, ID_ICON,
            ID_ICON_1, ID_ICON_2, ID_ICON_3, ID_ICON_4, ID_BACKGROUND_UNLOCK, ID_BACKGROUND_LOCKED, ID_BG_RES,
            ID_IN_DESIGN_FUR_GROUP, ID_INIT_FUR_GROUP, ID_ICON_UNLOCK, ID_BLUEPRINT, ID_FURNITURE_VIDEO_WAITING,
            ID_PROGRESS_NUM_1, ID_PROGRESS_CHEST_1, ID_PROGRESS_NUM_2, ID_PROGRESS_CHEST_2, ID_PROGRESS_NUM_3,
            ID_PROGRESS_CHEST_3, ID_PET_DISPLAY, ID_COMPLETE_REWARD_ID_1, ID_COMPLETE_REWARD_NUM_1,
            ID_COMPLETE_REWARD_ID_2, ID_COMPLETE_REWARD_NUM_2, ID_COMPLETE_REWARD_ID_3, ID_COMPLETE_REWARD_NUM_3);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int MinNativeVer = cell(ID_MIN_NATIVE_VER);  // client version from which stored resources are good
        int Order = cell(ID_ORDER);
        std::string Type = cell(ID_TYPE);                   // "main", "event", "festival", "pet" or "palace"
        int IsForeshow = cell(ID_IS_FORESHOW);              // 1: only announced
        std::string Title = cell(ID_TITLE);                 // text id
        std::string Desc = cell(ID_DESC);                   // text id
        std::string RoomlistDesc = cell(ID_ROOMLIST_DESC);  // unused
        std::string RoomlistLockedDesc = cell(ID_ROOMLIST_LOCKED_DESC);  // unused
        std::string SimpleUnlockIcon = cell(ID_SIMPLE_UNLOCK_ICON);
        int NextRoom = cell(ID_NEXT_ROOM);              // opened by this one; 0: none
        int LevelNextRoom = cell(ID_LEVEL_NEXT_ROOM);   // level that opens the next room
        int HideLocked = cell(ID_HIDE_LOCKED);          // unused
        int NextPreRoomId = cell(ID_NEXT_PRE_ROOM_ID);  // room that the next one waits for too; 0: none
        int NextPreRoomMinFurniture = cell(ID_NEXT_PRE_ROOM_MIN_FURNITURE);  // groups owned there
        int IconFurnitureGroup = cell(ID_ICON_FURNITURE_GROUP);  // its look chooses the icon; 0: always the first
        COLUMN_GROUP(std::string, Icon, 5, ID_ICON, 1);          // without a look, then by look
        std::string BackgroundUnlock = cell(ID_BACKGROUND_UNLOCK);
        std::string BackgroundLocked = cell(ID_BACKGROUND_LOCKED);     // unused
        std::string BgRes = cell(ID_BG_RES);                           // folder of the view: RoomDialog, RoomAnchor
        int InDesignFurGroup = cell(ID_IN_DESIGN_FUR_GROUP);           // groups open at a time
        int InitFurGroup = cell(ID_INIT_FUR_GROUP);                    // groups open before the first is owned
        std::string IconUnlock = cell(ID_ICON_UNLOCK);                 // while locked, under Icon/room/
        std::string Blueprint = cell(ID_BLUEPRINT);                    // "_null": none
        int FurnitureVideoWaiting = cell(ID_FURNITURE_VIDEO_WAITING);  // seconds; below 1: no countdown
        // groups owned; "_comp": as many as open the next room; empty: none
        COLUMN_GROUP(std::string, ProgressNum, 3, ID_PROGRESS_NUM_1, 2);
        COLUMN_GROUP(int, ProgressChest, 3, ID_PROGRESS_CHEST_1, 2);           // below 1: none
        int PetDisplay = cell(ID_PET_DISPLAY);                                 // pet; 0: none
        COLUMN_GROUP(int, CompleteRewardId, 3, ID_COMPLETE_REWARD_ID_1, 2);    // unused
        COLUMN_GROUP(int, CompleteRewardNum, 3, ID_COMPLETE_REWARD_NUM_1, 2);  // unused
    };
    ROWS(int);
};
TABLE(Room);
