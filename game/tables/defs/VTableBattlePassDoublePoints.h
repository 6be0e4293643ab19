#pragma once
#include "game/tables/Table.h"

// One row per kind of double-points round.
struct VTableBattlePassDoublePoints : Table {
    COLUMNS("battle_pass_double_points", ID_ID, ID_NAME, ID_LAST_TIME, ID_POINTS_RATIO, ID_OPEN_CD, ID_MIN_OPEN_TIME);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int LastTime = cell(ID_LAST_TIME);          // seconds
        float PointsRatio = cell(ID_POINTS_RATIO);  // factor on points
        int OpenCd = cell(ID_OPEN_CD);              // seconds between two rounds
        int MinOpenTime = cell(ID_MIN_OPEN_TIME);   // seconds that must be left of the season
    };
    ROWS(int);
};
TABLE(BattlePassDoublePoints);
