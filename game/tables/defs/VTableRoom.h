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
        int MinNativeVer = cell(ID_MIN_NATIVE_VER);
        int Order = cell(ID_ORDER);
        std::string Type = cell(ID_TYPE);
        int IsForeshow = cell(ID_IS_FORESHOW);
        std::string Title = cell(ID_TITLE);
        std::string Desc = cell(ID_DESC);
        std::string RoomlistDesc = cell(ID_ROOMLIST_DESC);               // unused
        std::string RoomlistLockedDesc = cell(ID_ROOMLIST_LOCKED_DESC);  // unused
        std::string SimpleUnlockIcon = cell(ID_SIMPLE_UNLOCK_ICON);
        int NextRoom = cell(ID_NEXT_ROOM);
        int LevelNextRoom = cell(ID_LEVEL_NEXT_ROOM);
        int HideLocked = cell(ID_HIDE_LOCKED);  // unused
        int NextPreRoomId = cell(ID_NEXT_PRE_ROOM_ID);
        int NextPreRoomMinFurniture = cell(ID_NEXT_PRE_ROOM_MIN_FURNITURE);
        int IconFurnitureGroup = cell(ID_ICON_FURNITURE_GROUP);
        COLUMN_GROUP(std::string, Icon, 5, ID_ICON, 1);
        std::string BackgroundUnlock = cell(ID_BACKGROUND_UNLOCK);
        std::string BackgroundLocked = cell(ID_BACKGROUND_LOCKED);  // unused
        std::string BgRes = cell(ID_BG_RES);
        int InDesignFurGroup = cell(ID_IN_DESIGN_FUR_GROUP);
        int InitFurGroup = cell(ID_INIT_FUR_GROUP);
        std::string IconUnlock = cell(ID_ICON_UNLOCK);
        std::string Blueprint = cell(ID_BLUEPRINT);
        int FurnitureVideoWaiting = cell(ID_FURNITURE_VIDEO_WAITING);
        COLUMN_GROUP(std::string, ProgressNum, 3, ID_PROGRESS_NUM_1, 2);
        COLUMN_GROUP(int, ProgressChest, 3, ID_PROGRESS_CHEST_1, 2);
        int PetDisplay = cell(ID_PET_DISPLAY);
        COLUMN_GROUP(int, CompleteRewardId, 3, ID_COMPLETE_REWARD_ID_1, 2);
        COLUMN_GROUP(int, CompleteRewardNum, 3, ID_COMPLETE_REWARD_NUM_1, 2);
    };
    ROWS(int);
};
