#pragma once
#include "game/tables/Table.h"

// One row per step of a points progress; the rows of one type are its steps.
struct VTableCumulativeReward : Table {
    COLUMNS("cumulative_reward", ID_ID, ID_NAME, ID_TYPE, ID_ACTIVITY_NUM, ID_CHEST_ID, ID_VIDEO_DOUBLE_REWARDS);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Type = cell(ID_TYPE);
        int ActivityNum = cell(ID_ACTIVITY_NUM);  // points that reach the step
        int ChestId = cell(ID_CHEST_ID);
        int VideoDoubleRewards = cell(ID_VIDEO_DOUBLE_REWARDS);  // unused
    };
    ROWS(int);
};
TABLE(CumulativeReward);
