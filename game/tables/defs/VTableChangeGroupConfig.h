#pragma once
#include "game/tables/Table.h"

// Row 1 holds the rules by which a player may move into the test groups 10001 to 10010.
struct VTableChangeGroupConfig : Table {
    COLUMNS("change_group_config", ID_ID, ID_FOR_10001_NON_CHANGE_LEVEL, ID_FOR_10002_NON_CHANGE_LEVEL,
            ID_FOR_10003_NON_CHANGE_LEVEL, ID_FOR_10004_NON_CHANGE_LEVEL, ID_FOR_10005_NON_CHANGE_LEVEL,
            ID_FOR_10006_NON_CHANGE_LEVEL, ID_FOR_10007_NON_CHANGE_LEVEL, ID_FOR_10008_NON_CHANGE_LEVEL,
            ID_FOR_10009_NON_CHANGE_LEVEL, ID_FOR_10010_NON_CHANGE_LEVEL, ID_CAN_CHANGE_GROUP_ID);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        // For<group>NonChangeLevel: levels at which nobody moves into that group, "5;7". Players only move into 10004
        // and 10008 to 10010; the others are unused.
        std::string For10001NonChangeLevel = cell(ID_FOR_10001_NON_CHANGE_LEVEL);
        std::string For10002NonChangeLevel = cell(ID_FOR_10002_NON_CHANGE_LEVEL);
        std::string For10003NonChangeLevel = cell(ID_FOR_10003_NON_CHANGE_LEVEL);
        std::string For10004NonChangeLevel = cell(ID_FOR_10004_NON_CHANGE_LEVEL);
        std::string For10005NonChangeLevel = cell(ID_FOR_10005_NON_CHANGE_LEVEL);
        std::string For10006NonChangeLevel = cell(ID_FOR_10006_NON_CHANGE_LEVEL);
        std::string For10007NonChangeLevel = cell(ID_FOR_10007_NON_CHANGE_LEVEL);
        std::string For10008NonChangeLevel = cell(ID_FOR_10008_NON_CHANGE_LEVEL);
        std::string For10009NonChangeLevel = cell(ID_FOR_10009_NON_CHANGE_LEVEL);
        std::string For10010NonChangeLevel = cell(ID_FOR_10010_NON_CHANGE_LEVEL);
        // groups that a player may be moved into: "10004;10008"
        std::string CanChangeGroupId = cell(ID_CAN_CHANGE_GROUP_ID);
    };
    ROWS(int);
};
TABLE(ChangeGroupConfig);
