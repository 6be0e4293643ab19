#pragma once
#include "game/tables/Table.h"

// One row per day, in order.
struct VTable7daysLogin : Table {
    COLUMNS("7days_login", ID_ID, ID_NAME, ID_ITEM_ID, ID_ITEM_NUM, ID_REWARD_ICON_RES);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int ItemId = cell(ID_ITEM_ID);
        int ItemNum = cell(ID_ITEM_NUM);
        std::string RewardIconRes = cell(ID_REWARD_ICON_RES);
    };
    ROWS(int);
};
TABLE(7daysLogin);
