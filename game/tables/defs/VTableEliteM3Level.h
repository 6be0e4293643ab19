#pragma once
#include "game/tables/Table.h"

// One row per fixed elite level.
struct VTableEliteM3Level : Table {
    COLUMNS("elite_m3_level", ID_ID, ID_NAME, ID_LEVEL_FILE, ID_HARD_LEVEL, ID_ITEM_RECOMMEND);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string LevelFile = cell(ID_LEVEL_FILE);
        int HardLevel = cell(ID_HARD_LEVEL);          // 0 normal, 1 hard, 2 super hard
        int ItemRecommend = cell(ID_ITEM_RECOMMEND);  // unused
    };
    ROWS(int);
};
TABLE(EliteM3Level);
