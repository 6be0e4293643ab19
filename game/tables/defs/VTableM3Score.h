#pragma once
#include "game/tables/Table.h"

// One row per event that scores.
struct VTableM3Score : Table {
    COLUMNS("m3_score", ID_ID, ID_DESCRIPTION, ID_SCORE, ID_LEVEL_SCORE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);                    // "normal", "eraseBomb", "stripeMagic" ...
        std::string Description = cell(ID_DESCRIPTION);  // unused
        int Score = cell(ID_SCORE);
        int LevelScore = cell(ID_LEVEL_SCORE);  // unused
    };
    ROWS(std::string);
};
TABLE(M3Score);
