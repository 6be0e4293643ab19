#pragma once
#include "game/tables/Table.h"

// One row per palace level.
struct VTablePalaceLevel : Table {
    COLUMNS("palace_level", ID_ID, ID_NAME, ID_LEVEL_FILE, ID_PALACE_STAR_REWARD, ID_PALACE_TICKET_REWARD,
            ID_CONSTANT_FAIL_NUMS, ID_LEVEL_INSURANCE, ID_REMIND_PRE_BOOSTER_ID, ID_REMIND_PRE_BOOSTER_FAIL);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string LevelFile = cell(ID_LEVEL_FILE);  // under Levels/
        int PalaceStarReward = cell(ID_PALACE_STAR_REWARD);
        int PalaceTicketReward = cell(ID_PALACE_TICKET_REWARD);
        int ConstantFailNums = cell(ID_CONSTANT_FAIL_NUMS);           // failures in a row that bring LevelInsurance
        std::string LevelInsurance = cell(ID_LEVEL_INSURANCE);        // easier file; empty: none
        int RemindPreBoosterId = cell(ID_REMIND_PRE_BOOSTER_ID);      // item
        int RemindPreBoosterFail = cell(ID_REMIND_PRE_BOOSTER_FAIL);  // failures before it is recommended
    };
    ROWS(int);
};
TABLE(PalaceLevel);
