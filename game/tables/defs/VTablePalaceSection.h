/*
 * Maps the "palace_section" table to typed rows keyed by int, each listing up to ten levels and a
 * chest.
 */
#pragma once
#include "game/tables/Table.h"

// One row per section of a chapter.
struct VTablePalaceSection : Table {
    COLUMNS("palace_section", ID_ID, ID_NAME, ID_SECTION_LEVEL_1, ID_SECTION_LEVEL_2, ID_SECTION_LEVEL_3,
            ID_SECTION_LEVEL_4, ID_SECTION_LEVEL_5, ID_SECTION_LEVEL_6, ID_SECTION_LEVEL_7, ID_SECTION_LEVEL_8,
            ID_SECTION_LEVEL_9, ID_SECTION_LEVEL_10, ID_SECTION_CHEST);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        // Cells 4, 9, -1 give two levels. A full row has no -1, so loops must also stop at ten.
        COLUMN_GROUP(int, SectionLevel, 10, ID_SECTION_LEVEL_1, 1);  // palace_level; -1 ends the list
        int SectionChest = cell(ID_SECTION_CHEST);                   // below 1: none
    };
    ROWS(int);
};
TABLE(PalaceSection);
