#pragma once
#include "game/tables/Table.h"

// One row per score that a brand can aim at in a treasure event.
struct VTableBrandTreasureChestReward : Table {
    COLUMNS("brand_treasure_chest_reward", ID_ID, ID_NAME, ID_BRAND_TREASURE_CHEST_ID,
            ID_BRAND_TREASURE_CHEST_TARGET_SCORE, ID_BRAND_TREASURE_CHEST, ID_CHEST_1, ID_CHEST_2, ID_CHEST_3);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int BrandTreasureChestId = cell(ID_BRAND_TREASURE_CHEST_ID);  // unused
        int BrandTreasureChestTargetScore = cell(ID_BRAND_TREASURE_CHEST_TARGET_SCORE);
        int BrandTreasureChest = cell(ID_BRAND_TREASURE_CHEST);  // shared chest
        COLUMN_GROUP(int, Chest, 3, ID_CHEST_1, 1);              // by rank in the brand; below 1: none
    };
    ROWS(int);
};
TABLE(BrandTreasureChestReward);
