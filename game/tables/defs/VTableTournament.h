#pragma once
#include "game/tables/Table.h"

// One row per tournament, or per division of one.
struct VTableTournament : Table {
    COLUMNS("tournament", ID_ID, ID_NAME, ID_TYPE, ID_RANK_ID, ID_ORDER, ID_DIVISION_UP, ID_DIVISION_DOWN,
            ID_DIVISION_ICON, ID_DIVISION_NAME, ID_LIST_DISPLAY_TIME, ID_TARGET_ICON, ID_TARGET, ID_PALYER_NUM,
            ID_ROBOT_ID_1, ID_ROBOT_NUM_1, ID_ROBOT_ID_2, ID_ROBOT_NUM_2, ID_ROBOT_ID_3, ID_ROBOT_NUM_3, ID_CHEST_1,
            ID_CHEST_2, ID_CHEST_3, ID_CHEST_4, ID_CHEST_5, ID_CHEST_6, ID_CHEST_7, ID_CHEST_8, ID_CHEST_9, ID_CHEST_10,
            ID_START_CHEST, ID_POINT_1, ID_REWARD_1, ID_POINT_2, ID_REWARD_2, ID_POINT_3, ID_REWARD_3, ID_FINISH_DESC,
            ID_SHARE_ID_1, ID_SHARE_ID_2, ID_SHARE_ID_3, ID_SHARE_ID_4);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Type = cell(ID_TYPE);       // "common" or "race"
        std::string RankId = cell(ID_RANK_ID);  // the server's list
        int Order = cell(ID_ORDER);
        int DivisionUp = cell(ID_DIVISION_UP);      // the last place that moves up
        int DivisionDown = cell(ID_DIVISION_DOWN);  // the first place that moves down
        std::string DivisionIcon = cell(ID_DIVISION_ICON);
        std::string DivisionName = cell(ID_DIVISION_NAME);  // text id
        int ListDisplayTime = cell(ID_LIST_DISPLAY_TIME);   // hours
        std::string TargetIcon = cell(ID_TARGET_ICON);
        std::string Target = cell(ID_TARGET);             // element that scores
        int PalyerNum = cell(ID_PALYER_NUM);              // players in a group
        COLUMN_GROUP(int, RobotId, 3, ID_ROBOT_ID_1, 2);  // below 0: none
        COLUMN_GROUP(int, RobotNum, 3, ID_ROBOT_NUM_1, 2);
        COLUMN_GROUP(std::string, Chest, 10, ID_CHEST_1, 1);      // by rank: chests, parted by ";"
        int StartChest = cell(ID_START_CHEST);                    // given for joining
        COLUMN_GROUP(int, Point, 3, ID_POINT_1, 2);               // score that earns the step; below 1: none
        COLUMN_GROUP(int, Reward, 3, ID_REWARD_1, 2);             // chest; below 1: none
        std::string FinishDesc = cell(ID_FINISH_DESC);            // text id
        COLUMN_GROUP(std::string, ShareId, 4, ID_SHARE_ID_1, 1);  // by rank; the last for all others
    };
    ROWS(int);
};
TABLE(Tournament);
