#pragma once
#include "game/tables/Table.h"

// One row per praise for a long cascade.
struct VTableM3Praise : Table {
    COLUMNS("m3_praise", ID_ID, ID_NAME, ID_MATCH_ROUND, ID_ANI_RES);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int MatchRound = cell(ID_MATCH_ROUND);  // cascade rounds that earn it; the greatest reached wins
        std::string AniRes = cell(ID_ANI_RES);  // picture; the sound is "word_" and this
    };
    ROWS(int);
};
TABLE(M3Praise);
