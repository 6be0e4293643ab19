#pragma once
#include "game/tables/Table.h"

// One row per forbidden word.
struct VTableBadWords : Table {
    COLUMNS("bad_words", ID_ID, ID_VALUE, ID_STRICT);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Value = cell(ID_VALUE);
        int Strict = cell(ID_STRICT);  // 1: only as a whole word
    };
    ROWS(int);
};
TABLE(BadWords);
