#pragma once
#include "game/tables/Table.h"

// One row per page of help.
struct VTableM3Help : Table {
    COLUMNS("m3_help", ID_ID, ID_NAME, ID_GROUP, ID_ICON, ID_PICTURE, ID_DESC);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Group = cell(ID_GROUP);  // name of a VElementGroup or VLvTarget, "WORM_HOLE" or "SPECIAL_DROP"
        std::string Icon = cell(ID_ICON);
        std::string Picture = cell(ID_PICTURE);
        std::string Desc = cell(ID_DESC);  // text id
    };
    ROWS(int);
};
TABLE(M3Help);
