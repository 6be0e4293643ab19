#pragma once
#include "game/tables/Table.h"

// One row per event that pays points for won levels.
struct VTableBeatLevel : Table {
    COLUMNS("beat_level", ID_ID, ID_NAME, ID_TYPE, ID_LEVEL_POINT_NUM_1, ID_REWARD_1, ID_LEVEL_POINT_NUM_2, ID_REWARD_2,
            ID_LEVEL_POINT_NUM_3, ID_REWARD_3, ID_LEVEL_POINT_NUM_4, ID_REWARD_4, ID_LEVEL_POINT_NUM_5, ID_REWARD_5,
            ID_BEAT_TIME_POINT_1, ID_BEAT_TIME_POINT_2);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        // "newer", "flower", "newer_flower", "flower_five", "flower_reskin", "common", "common_reskin", "onetime_ice"
        std::string Type = cell(ID_TYPE);
        COLUMN_GROUP(int, LevelPointNum, 5, ID_LEVEL_POINT_NUM_1, 2);  // points; below 1: no such step
        COLUMN_GROUP(int, Reward, 5, ID_REWARD_1, 2);                  // chest
        // points for a level won at the first try, and later
        COLUMN_GROUP(int, BeatTimePoint, 2, ID_BEAT_TIME_POINT_1, 1);
    };
    ROWS(int);
};
TABLE(BeatLevel);
