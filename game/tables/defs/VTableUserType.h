#pragma once
#include "game/tables/Table.h"

// One row per type of player.
struct VTableUserType : Table {
    COLUMNS("user_type", ID_ID, ID_NAME, ID_ORDER, ID_CONDITION_RELATION, ID_CONDITION_TYPE_1, ID_CONDITION_PARAM_1,
            ID_CONDITION_TYPE_2, ID_CONDITION_PARAM_2, ID_CONDITION_TYPE_3, ID_CONDITION_PARAM_3);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Order = cell(ID_ORDER);                                           // the lowest wins
        int ConditionRelation = cell(ID_CONDITION_RELATION);                  // 1 all, 2 any
        COLUMN_GROUP(std::string, ConditionType, 3, ID_CONDITION_TYPE_1, 2);  // "user_type" or "tag"
        COLUMN_GROUP(std::string, ConditionParam, 3, ID_CONDITION_PARAM_1, 2);
    };
    ROWS(std::string);
};
TABLE(UserType);
