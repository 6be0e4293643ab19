#pragma once
#include "game/tables/Table.h"

// One row per kind of made-up opponent.
struct VTableRobot : Table {
    COLUMNS("robot", ID_ID, ID_NAME, ID_SCORE_CHANGE_LATEST_TIME, ID_SCORE_CHANGE_INTERVAL_MIN,
            ID_SCORE_CHANGE_INTERVAL_MAX, ID_SCORE_CHANGE_MAX_TIMES, ID_SCORE_MIN, ID_SCORE_MAX);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int ScoreChangeLatestTime = cell(ID_SCORE_CHANGE_LATEST_TIME);    // hours before the end at which it starts
        int ScoreChangeIntervalMin = cell(ID_SCORE_CHANGE_INTERVAL_MIN);  // minutes
        int ScoreChangeIntervalMax = cell(ID_SCORE_CHANGE_INTERVAL_MAX);  // minutes
        int ScoreChangeMaxTimes = cell(ID_SCORE_CHANGE_MAX_TIMES);
        int ScoreMin = cell(ID_SCORE_MIN);
        int ScoreMax = cell(ID_SCORE_MAX);
    };
    ROWS(int);
};
TABLE(Robot);
