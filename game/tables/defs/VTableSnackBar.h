#pragma once
#include "game/tables/Table.h"

// One row per snack bar event. Cook limits and chests are by the day's target tier.
struct VTableSnackBar : Table {
    COLUMNS("snack_bar", ID_ID, ID_NAME, ID_LEVEL_DROP_MIN, ID_LEVEL_DROP_MAX, ID_SHOW_STEP, ID_COOK_LIMIT_1,
            ID_COOK_LIMIT_2, ID_COOK_LIMIT_3, ID_COOK_CHEST_1, ID_COOK_CHEST_2, ID_COOK_CHEST_3, ID_RECIPE_ID_1,
            ID_RECIPE_ID_2, ID_RECIPE_ID_3, ID_RECIPE_ID_4, ID_RECIPE_ID_5);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int LevelDropMin = cell(ID_LEVEL_DROP_MIN);  // materials per won level
        int LevelDropMax = cell(ID_LEVEL_DROP_MAX);
        int ShowStep = cell(ID_SHOW_STEP);                    // places in the bar shown in levels
        COLUMN_GROUP(int, CookLimit, 3, ID_COOK_LIMIT_1, 1);  // dishes a day
        COLUMN_GROUP(int, CookChest, 3, ID_COOK_CHEST_1, 1);
        COLUMN_GROUP(int, RecipeId, 5, ID_RECIPE_ID_1, 1);  // unused: each event offers all recipes
    };
    ROWS(int);
};
TABLE(SnackBar);
