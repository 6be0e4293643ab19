#pragma once
#include "game/tables/Table.h"

// One row per photo.
struct VTablePhoto : Table {
    COLUMNS("photo", ID_ID, ID_NAME, ID_RESOURCE, ID_TITLE, ID_DESC, ID_SHARE_SLOGAN_RES, ID_UNLOCK_PARAM);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Resource = cell(ID_RESOURCE);                // a story's background; "_null": never collected
        std::string Title = cell(ID_TITLE);                      // text id
        std::string Desc = cell(ID_DESC);                        // text id
        std::string ShareSloganRes = cell(ID_SHARE_SLOGAN_RES);  // "_null": none
        int UnlockParam = cell(ID_UNLOCK_PARAM);                 // 0: everybody has it
    };
    ROWS(std::string);
};
TABLE(Photo);
