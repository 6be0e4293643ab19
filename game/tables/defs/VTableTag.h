#pragma once
#include "game/tables/Table.h"

// One row per tag that players earn by what they buy.
struct VTableTag : Table {
    COLUMNS("tag", ID_ID, ID_NAME, ID_GROUP, ID_ORDER);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Group = cell(ID_GROUP);  // only the best of a group counts
        int Order = cell(ID_ORDER);          // the lowest is the best
    };
    ROWS(std::string);
};
TABLE(Tag);
