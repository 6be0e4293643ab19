#pragma once
#include "game/tables/Table.h"

// One row per rule for a type of player.
struct VTableUserTypeRulesConfig : Table {
    COLUMNS("user_type_rules_config", ID_ID, ID_NAME, ID_USER_TYPE, ID_BEGINNER_PACK_LINE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string UserType = cell(ID_USER_TYPE);
        int BeginnerPackLine = cell(ID_BEGINNER_PACK_LINE);  // 0: none
    };
    ROWS(int);
};
TABLE(UserTypeRulesConfig);
