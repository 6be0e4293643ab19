#pragma once
#include "game/tables/Table.h"

// One row per chest that cakes can be exchanged for.
struct VTableBakeCake : Table {
    COLUMNS("bake_cake", ID_ID, ID_NAME, ID_TYPE, ID_CHEST, ID_CAKE_GROUP);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Type = cell(ID_TYPE);  // the event's second parameter
        int Chest = cell(ID_CHEST);
        std::string CakeGroup = cell(ID_CAKE_GROUP);  // cakes that it costs, one of each: "1;2"
    };
    ROWS(int);
};
TABLE(BakeCake);
