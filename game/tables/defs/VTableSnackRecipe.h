/*
 * Maps the "snack_recipe" table to typed rows keyed by int, each giving a dish's reward item and
 * up to five materials with their amounts.
 */
#pragma once
#include "game/tables/Table.h"

// One row per dish.
struct VTableSnackRecipe : Table {
    COLUMNS("snack_recipe", ID_ID, ID_NAME, ID_ICON, ID_ORDER, ID_REWARD_ITEM_ID, ID_REWARD_ITEM_NUM, ID_MATERIAL_ID_1,
            ID_MATERIAL_NUM_1, ID_MATERIAL_ID_2, ID_MATERIAL_NUM_2, ID_MATERIAL_ID_3, ID_MATERIAL_NUM_3,
            ID_MATERIAL_ID_4, ID_MATERIAL_NUM_4, ID_MATERIAL_ID_5, ID_MATERIAL_NUM_5);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Icon = cell(ID_ICON);
        int Order = cell(ID_ORDER);
        int RewardItemId = cell(ID_REWARD_ITEM_ID);
        int RewardItemNum = cell(ID_REWARD_ITEM_NUM);
        // Materials 2, 5, 0, 0, 0 with amounts 3, 1, 0, 0, 0 mean three of material 2 and one of
        // material 5.
        COLUMN_GROUP(int, MaterialId, 5, ID_MATERIAL_ID_1, 2);  // 0: none
        COLUMN_GROUP(int, MaterialNum, 5, ID_MATERIAL_NUM_1, 2);
    };
    ROWS(int);
};
TABLE(SnackRecipe);
