#pragma once
#include "game/tables/Table.h"

// One row per side line of a chapter.
struct VTablePalaceExtraLine : Table {
    COLUMNS("palace_extra_line", ID_ID, ID_NAME, ID_TITLE, ID_EXTRA_LINE_ICON, ID_UNLOCK_KEY_NUM, ID_EXTRA_LEVEL_1,
            ID_EXTRA_LEVEL_2, ID_EXTRA_LEVEL_3, ID_EXTRA_CHEST);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Title = cell(ID_TITLE);                     // text id
        std::string ExtraLineIcon = cell(ID_EXTRA_LINE_ICON);   // in the season's folder
        int UnlockKeyNum = cell(ID_UNLOCK_KEY_NUM);             // 1 or more
        COLUMN_GROUP(int, ExtraLevel, 3, ID_EXTRA_LEVEL_1, 1);  // palace_level; -1 ends the list
        int ExtraChest = cell(ID_EXTRA_CHEST);                  // below 1: none
    };
    ROWS(int);
};
TABLE(PalaceExtraLine);
