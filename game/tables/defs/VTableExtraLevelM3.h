#pragma once
#include "game/tables/Table.h"

// One row per extra level.
struct VTableExtraLevelM3 : Table {
    COLUMNS("extra_level_m3", ID_ID, ID_NAME, ID_EXTRA_M3_FILE, ID_GEM_REWARD);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string ExtraM3File = cell(ID_EXTRA_M3_FILE);  // under Levels/
        int GemReward = cell(ID_GEM_REWARD);
    };
    ROWS(int);
};
TABLE(ExtraLevelM3);
