#pragma once
#include "game/tables/Table.h"

// One row per cake.
struct VTableBakeCakeWeight : Table {
    COLUMNS("bake_cake_weight", ID_ID, ID_NAME, ID_CAKE_GET_ICON, ID_CAKE_NO_GET_ICON, ID_CAKE_SMALL_ICON,
            ID_BAKE_CAKE_TYPE, ID_CAKE_NUM, ID_GET_LEVEL_LIMIT, ID_WEIGHT, ID_SPECIAL_ICON_SHOW);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string CakeGetIcon = cell(ID_CAKE_GET_ICON);
        std::string CakeNoGetIcon = cell(ID_CAKE_NO_GET_ICON);
        std::string CakeSmallIcon = cell(ID_CAKE_SMALL_ICON);
        std::string BakeCakeType = cell(ID_BAKE_CAKE_TYPE);  // the event's second parameter
        int CakeNum = cell(ID_CAKE_NUM);                     // copies in the pool
        int GetLevelLimit = cell(ID_GET_LEVEL_LIMIT);        // levels passed before it enters the pool
        int Weight = cell(ID_WEIGHT);
        int SpecialIconShow = cell(ID_SPECIAL_ICON_SHOW);  // 1: marked as rare
    };
    ROWS(int);
};
TABLE(BakeCakeWeight);
