#pragma once
#include "game/tables/Table.h"

// One row per step of a win streak; the rows of one type are its steps.
struct VTableConstantWin : Table {
    COLUMNS("constant_win", ID_ID, ID_NAME, ID_TYPE, ID_CONSTANT_WIN_LEVEL, ID_REDUCE_LEVEL, ID_EXTRA_BOOSTER_1,
            ID_EXTRA_BOOSTER_NUM_1, ID_EXTRA_BOOSTER_2, ID_EXTRA_BOOSTER_NUM_2, ID_EXTRA_BOOSTER_3,
            ID_EXTRA_BOOSTER_NUM_3, ID_EXTRA_BOOSTER_4, ID_EXTRA_BOOSTER_NUM_4, ID_EXTRA_BOOSTER_5,
            ID_EXTRA_BOOSTER_NUM_5, ID_EXTRA_BOOSTER_6, ID_EXTRA_BOOSTER_NUM_6, ID_IS_BREAK);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        // "newer", "common", "reduce", "common_reskin", "pre_clear", "reduce_special", "common_6" or the palace's
        std::string Type = cell(ID_TYPE);
        int ConstantWinLevel = cell(ID_CONSTANT_WIN_LEVEL);                 // wins in a row
        int ReduceLevel = cell(ID_REDUCE_LEVEL);                            // "reduce...": wins kept after a lost level
        COLUMN_GROUP(std::string, ExtraBooster, 6, ID_EXTRA_BOOSTER_1, 2);  // booster or "add_steps"; empty: none
        COLUMN_GROUP(int, ExtraBoosterNum, 6, ID_EXTRA_BOOSTER_NUM_1, 2);
        int IsBreak = cell(ID_IS_BREAK);  // 1: break_level_group replaces levels
    };
    ROWS(int);
};
TABLE(ConstantWin);
