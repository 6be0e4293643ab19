#pragma once
#include "game/tables/Table.h"

// One row per way to earn a tag: all its conditions, up to the first empty one.
struct VTableTagCondition : Table {
    COLUMNS("tag_condition", ID_ID, ID_NAME, ID_TAG_ID, ID_CONDITION_TYPE_1, ID_CONDITION_PARAM_1, ID_CONDITION_TYPE_2,
            ID_CONDITION_PARAM_2, ID_CONDITION_TYPE_3, ID_CONDITION_PARAM_3, ID_CONDITION_TYPE_4, ID_CONDITION_PARAM_4);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string TagId = cell(ID_TAG_ID);
        COLUMN_GROUP(std::string, ConditionType, 4, ID_CONDITION_TYPE_1, 2);  // "buy_iap_id" or "not_buy_iap_id"
        COLUMN_GROUP(std::string, ConditionParam, 4, ID_CONDITION_PARAM_1, 2);
    };
    ROWS(int);
};
TABLE(TagCondition);
