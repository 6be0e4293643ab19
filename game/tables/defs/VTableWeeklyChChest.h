#pragma once
#include "game/tables/Table.h"

// One row per chest on the map of the weekly challenge; the last one ends it.
struct VTableWeeklyChChest : Table {
    COLUMNS("weekly_ch_chest", ID_ID, ID_NAME, ID_MOVES, ID_TICKETS, ID_CHEST_ID);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Moves = cell(ID_MOVES);  // moves that it adds; below 1: none
        int Tickets = cell(ID_TICKETS);
        int ChestId = cell(ID_CHEST_ID);
        bool HasChest() const { return ChestId != -1; }
    };
    ROWS(int);
};
TABLE(WeeklyChChest);
