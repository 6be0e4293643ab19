#pragma once
#include "game/tables/Table.h"

// One row per keyword for the player's year in review.
struct VTableKeyword : Table {
    COLUMNS("keyword", ID_ID, ID_NAME, ID_CONDITION_TYPE, ID_CONDITION_PARAM, ID_ORDER, ID_TEXT);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        // "achievement", "clear_all", "decorate_all", "default", "festival", "level" or "pet_furniture"
        std::string ConditionType = cell(ID_CONDITION_TYPE);
        std::string ConditionParam = cell(ID_CONDITION_PARAM);
        int Order = cell(ID_ORDER);  // the lowest that holds wins
        std::string Text = cell(ID_TEXT);
    };
    ROWS(int);
};
TABLE(Keyword);
