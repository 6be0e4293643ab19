#pragma once
#include "game/tables/Table.h"

// One row per reward chest with up to eight slots.
struct VTableChest : Table {
    COLUMNS("chest", ID_ID, ID_NAME, ID_TITLE, ID_ICON, ID_ICON_CLOSE, ID_ICON_OPEN, ID_DESC, ID_ANIMATION,
            ID_RANDOM_TYPE, ID_WEIGHT_1, ID_ITEM_ID_1, ID_NUM_1, ID_WEIGHT_2, ID_ITEM_ID_2, ID_NUM_2, ID_WEIGHT_3,
            ID_ITEM_ID_3, ID_NUM_3, ID_WEIGHT_4, ID_ITEM_ID_4, ID_NUM_4, ID_WEIGHT_5, ID_ITEM_ID_5, ID_NUM_5,
            ID_WEIGHT_6, ID_ITEM_ID_6, ID_NUM_6, ID_WEIGHT_7, ID_ITEM_ID_7, ID_NUM_7, ID_WEIGHT_8, ID_ITEM_ID_8,
            ID_NUM_8);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Title = cell(ID_TITLE);  // text id
        std::string Icon = cell(ID_ICON);
        std::string IconClose = cell(ID_ICON_CLOSE);
        std::string IconOpen = cell(ID_ICON_OPEN);
        std::string Desc = cell(ID_DESC);  // text id
        std::string Animation = cell(ID_ANIMATION);
        int RandomType = cell(ID_RANDOM_TYPE);  // 0 every slot, 1 one by weight, 2 each with its weight as percent
        COLUMN_GROUP(int, Weight, 8, ID_WEIGHT_1, 3);
        COLUMN_GROUP(int, ItemId, 8, ID_ITEM_ID_1, 3);  // below 1: an empty slot
        COLUMN_GROUP(int, Num, 8, ID_NUM_1, 3);
    };
    ROWS(int);
};
TABLE(Chest);
