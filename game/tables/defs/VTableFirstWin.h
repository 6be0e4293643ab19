#pragma once
#include "game/tables/Table.h"

// One row per reward for palace levels won at the first try.
struct VTableFirstWin : Table {
    COLUMNS("first_win", ID_ID, ID_NAME, ID_LEVEL_TYPE, ID_FIRST_WIN_CHEST);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string LevelType = cell(ID_LEVEL_TYPE);  // unused
        int FirstWinChest = cell(ID_FIRST_WIN_CHEST);
    };
    ROWS(int);
};
TABLE(FirstWin);
