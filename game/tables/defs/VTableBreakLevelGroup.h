#pragma once
#include "game/tables/Table.h"

// One row per group of levels that replace others during a win streak.
struct VTableBreakLevelGroup : Table {
    COLUMNS("break_level_group", ID_ID, ID_NAME, ID_LEVEL_NAME);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string LevelName = cell(ID_LEVEL_NAME);  // level files, parted by ";"
    };
    ROWS(int);
};
TABLE(BreakLevelGroup);
