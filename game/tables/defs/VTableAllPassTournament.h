#pragma once
#include "game/tables/Table.h"

// One row per tournament over a line of elite levels.
struct VTableAllPassTournament : Table {
    COLUMNS("all_pass_tournament", ID_ID, ID_NAME, ID_SCORE_ICON, ID_TOURNAMENT_ID, ID_ELITE_LINE_ID);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string ScoreIcon = cell(ID_SCORE_ICON);
        int TournamentId = cell(ID_TOURNAMENT_ID);  // whose ranking and rules it uses
        int EliteLineId = cell(ID_ELITE_LINE_ID);
    };
    ROWS(int);
};
TABLE(AllPassTournament);
