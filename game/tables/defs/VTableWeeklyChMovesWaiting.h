#pragma once
#include "game/tables/Table.h"

// One row per recovery of moves in a weekly challenge; later ones take the last row.
struct VTableWeeklyChMovesWaiting : Table {
    COLUMNS("weekly_ch_moves_waiting", ID_ID, ID_NAME, ID_WAITING_TIME);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);  // number of the recovery, from 1
        std::string Name = cell(ID_NAME);
        int WaitingTime = cell(ID_WAITING_TIME);  // seconds
    };
    ROWS(int);
};
TABLE(WeeklyChMovesWaiting);
