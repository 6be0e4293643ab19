/*
 * Maps the "snack_material" table to typed rows keyed by int, each with a material's place in the
 * order and its two icons.
 */
#pragma once
#include "game/tables/Table.h"

// One row per material; levels drop the ids 1 to 5.
struct VTableSnackMaterial : Table {
    COLUMNS("snack_material", ID_ID, ID_NAME, ID_ORDER, ID_ICON, ID_DETAIL_ICON);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Order = cell(ID_ORDER);
        std::string Icon = cell(ID_ICON);
        std::string DetailIcon = cell(ID_DETAIL_ICON);
    };
    ROWS(int);
};
TABLE(SnackMaterial);
