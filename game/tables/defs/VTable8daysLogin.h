#pragma once
#include "game/tables/Table.h"

// One row per day. Index 0 is the first pass through the cycle, 1 every later one.
struct VTable8daysLogin : Table {
    COLUMNS("8days_login", ID_ID, ID_NAME, ID_ITEM_ID_1, ID_ITEM_NUM_1, ID_REWARD_ICON_RES_1, ID_ITEM_ID_2,
            ID_ITEM_NUM_2, ID_REWARD_ICON_RES_2);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        COLUMN_GROUP(int, ItemId, 2, ID_ITEM_ID_1, 3);
        COLUMN_GROUP(int, ItemNum, 2, ID_ITEM_NUM_1, 3);
        COLUMN_GROUP(std::string, RewardIconRes, 2, ID_REWARD_ICON_RES_1, 3);
    };
    ROWS(int);
};
TABLE(8daysLogin);
