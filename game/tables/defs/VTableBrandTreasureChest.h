#pragma once
#include "game/tables/Table.h"

// One row per treasure event of brands.
struct VTableBrandTreasureChest : Table {
    COLUMNS("brand_treasure_chest", ID_ID, ID_NAME, ID_TARGET, ID_TARGET_ICON, ID_PLAYER_EXPECT_MIN,
            ID_PLAYER_EXPECT_MAX, ID_PLAYER_EXPECT_ADD);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Target = cell(ID_TARGET);              // level target that scores
        std::string TargetIcon = cell(ID_TARGET_ICON);     // unused
        int PlayerExpectMin = cell(ID_PLAYER_EXPECT_MIN);  // unused
        int PlayerExpectMax = cell(ID_PLAYER_EXPECT_MAX);  // unused
        int PlayerExpectAdd = cell(ID_PLAYER_EXPECT_ADD);  // unused
    };
    ROWS(int);
};
TABLE(BrandTreasureChest);
