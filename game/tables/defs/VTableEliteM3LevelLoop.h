#pragma once
#include "game/tables/Table.h"

// One row per step of the cycle that picks levels after the end of a line.
struct VTableEliteM3LevelLoop : Table {
    COLUMNS("elite_m3_level_loop", ID_ID, ID_NAME, ID_GROUP, ID_ORDER, ID_EXPECT_PASS_RATE_MIN, ID_EXPECT_PASS_RATE_MAX,
            ID_HARD_LEVEL);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Group = cell(ID_GROUP);  // LoopType of the lines that use it
        int Order = cell(ID_ORDER);
        int ExpectPassRateMin = cell(ID_EXPECT_PASS_RATE_MIN);  // percent
        int ExpectPassRateMax = cell(ID_EXPECT_PASS_RATE_MAX);  // percent
        int HardLevel = cell(ID_HARD_LEVEL);                    // 0 normal, 1 hard, 2 super hard
    };
    ROWS(int);
};
TABLE(EliteM3LevelLoop);
