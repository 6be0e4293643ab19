#pragma once
#include "game/tables/Table.h"

// One row per level of a season.
struct VTableBattlePassLevel : Table {
    COLUMNS("battle_pass_level", ID_ID, ID_NAME, ID_BATTLE_PASS_ID, ID_LEVEL, ID_CREDIT, ID_CHEST_FREE_ID,
            ID_CHEST_PAID_ID, ID_IS_PAID_CHEST_BIG, ID_IS_PAID_CHEST_SHOW);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int BattlePassId = cell(ID_BATTLE_PASS_ID);
        int Level = cell(ID_LEVEL);
        int Credit = cell(ID_CREDIT);  // points from the level below
        int ChestFreeId = cell(ID_CHEST_FREE_ID);
        int ChestPaidId = cell(ID_CHEST_PAID_ID);
        int IsPaidChestBig = cell(ID_IS_PAID_CHEST_BIG);    // 1: shown big
        int IsPaidChestShow = cell(ID_IS_PAID_CHEST_SHOW);  // 1: announced to players of lower levels
    };
    ROWS(int);
};
TABLE(BattlePassLevel);
