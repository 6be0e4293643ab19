#pragma once
#include "game/tables/Table.h"

// One row per kind of item that the player can own or receive.
struct VTableItem : Table {
    COLUMNS("item", ID_ID, ID_NAME, ID_TYPE, ID_TYPE_PARAM, ID_ICON, ID_TITLE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);  // as reported to analytics
        std::string Type = cell(ID_TYPE);  // an item type's name in lower case
        std::string TypeParam = cell(ID_TYPE_PARAM);
        std::string Icon = cell(ID_ICON);
        std::string Title = cell(ID_TITLE);  // text id
    };
    ROWS(int);
};
TABLE(Item);
