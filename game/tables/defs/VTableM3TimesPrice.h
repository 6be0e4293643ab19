#pragma once
#include "game/tables/Table.h"

// One row per purchase of moves or time within one play; later purchases take the last row.
struct VTableM3TimesPrice : Table {
    COLUMNS("m3_times_price", ID_ID, ID_NAME, ID_COST_GEM, ID_EXTRA_BOOSTER_1, ID_EXTRA_BOOSTER_NUM_1,
            ID_EXTRA_BOOSTER_2, ID_EXTRA_BOOSTER_NUM_2, ID_EXTRA_BOOSTER_3, ID_EXTRA_BOOSTER_NUM_3, ID_IS_ADJACENT);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);  // number of the purchase, from 1
        std::string Name = cell(ID_NAME);
        int CostGem = cell(ID_COST_GEM);
        COLUMN_GROUP(std::string, ExtraBooster, 3, ID_EXTRA_BOOSTER_1, 2);  // placed on the board; empty: none
        COLUMN_GROUP(int, ExtraBoosterNum, 3, ID_EXTRA_BOOSTER_NUM_1, 2);
        int IsAdjacent = cell(ID_IS_ADJACENT);  // 1: placed side by side
    };
    ROWS(int);
};
TABLE(M3TimesPrice);
