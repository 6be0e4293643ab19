/*
 * Maps a chest to its opening level and three item slots, each split over three arrays that share
 * an index.
 */
#pragma once
#include "game/tables/Table.h"

// One row per chest that opens at a level.
struct VTableLevelChest : Table {
    COLUMNS("level_chest", ID_ID, ID_NAME, ID_NEXT_CHEST_ID, ID_NEED_LEVEL, ID_ITEM_ID_1, ID_ITEM_NUM_1,
            ID_ITEM_WEIGHT_1, ID_ITEM_ID_2, ID_ITEM_NUM_2, ID_ITEM_WEIGHT_2, ID_ITEM_ID_3, ID_ITEM_NUM_3,
            ID_ITEM_WEIGHT_3, ID_GET_ALL_NEED_GEM);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int NextChestId = cell(ID_NEXT_CHEST_ID);
        int NeedLevel = cell(ID_NEED_LEVEL);  // level at which it opens
        // A slot takes three neighbouring columns, hence the step of 3: index 1 reads
        // ID_ITEM_ID_2, and its number and weight sit at index 1 below.
        COLUMN_GROUP(int, ItemId, 3, ID_ITEM_ID_1, 3);
        COLUMN_GROUP(int, ItemNum, 3, ID_ITEM_NUM_1, 3);
        COLUMN_GROUP(int, ItemWeight, 3, ID_ITEM_WEIGHT_1, 3);
        int GetAllNeedGem = cell(ID_GET_ALL_NEED_GEM);
    };
    ROWS(int);
};
TABLE(LevelChest);
