#pragma once
#include "game/tables/Table.h"

// One row per text. Every column after STATUS is a language, named by its code.
struct VTableString : Table {
    COLUMNS("string", ID_ID, ID_NAME, ID_STATUS, ID_CHS);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Status = cell(ID_STATUS);  // a mark for translators
        std::string Chs = cell(ID_CHS);        // simplified Chinese; a line break is \n
    };
    ROWS(std::string);
};
TABLE(String);
