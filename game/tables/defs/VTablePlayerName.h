#pragma once
#include "game/tables/Table.h"

// One row per name for made-up players. Every column after the id is a language, ID_{code}_NAME.
struct VTablePlayerName : Table {
    COLUMNS("player_name", ID_ID, ID_CHS_NAME);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string ChsName = cell(ID_CHS_NAME);
    };
    ROWS(int);
};
TABLE(PlayerName);
