#pragma once
#include "game/tables/Table.h"

// One row per dialog that hides others while it is open.
struct VTableConflictDialogs : Table {
    COLUMNS("conflict_dialogs", ID_ID, ID_DIALOGS_CLOSE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);                       // template
        std::string DialogsClose = cell(ID_DIALOGS_CLOSE);  // templates, parted by ";"
    };
    ROWS(std::string);
};
TABLE(ConflictDialogs);
