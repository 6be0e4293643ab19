#pragma once
#include "game/tables/Table.h"

// One row per house.
struct VTableHouse : Table {
    COLUMNS("house", ID_ID, ID_NAME, ID_ORDER, ID_IS_FORESHOW, ID_HOUSE_TYPE, ID_HOUSE_BACKGROUND, ID_HOUSE_LOCKED_ICON,
            ID_HOUSE_TITLE_RESOURCE, ID_TITLE, ID_DESC, ID_LOCKED_DESC, ID_AVATAR, ID_LEVEL_COMP_ANI_TYPE, ID_LEVEL_BG,
            ID_ROOM_1, ID_ROOM_2, ID_ROOM_3, ID_ROOM_4, ID_ROOM_5, ID_ROOM_6, ID_ROOM_7, ID_ROOM_8, ID_ROOM_9,
            ID_ROOM_10);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Order = cell(ID_ORDER);
        int IsForeshow = cell(ID_IS_FORESHOW);        // 1: announced, cannot be entered yet
        std::string HouseType = cell(ID_HOUSE_TYPE);  // "main", "festival", "pet" or "palace"
        std::string HouseBackground = cell(ID_HOUSE_BACKGROUND);
        std::string HouseLockedIcon = cell(ID_HOUSE_LOCKED_ICON);
        std::string HouseTitleResource = cell(ID_HOUSE_TITLE_RESOURCE);
        std::string Title = cell(ID_TITLE);             // text id
        std::string Desc = cell(ID_DESC);               // text id
        std::string LockedDesc = cell(ID_LOCKED_DESC);  // unused
        std::string Avatar = cell(ID_AVATAR);
        // vehicle after a won level: "electrical", "beatles" or "car"
        std::string LevelCompAniType = cell(ID_LEVEL_COMP_ANI_TYPE);
        std::string LevelBg = cell(ID_LEVEL_BG);    // match-3 background
        COLUMN_GROUP(int, Room, 10, ID_ROOM_1, 1);  // room; below 1: none
    };
    ROWS(int);
};
TABLE(House);
