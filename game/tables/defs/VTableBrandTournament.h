#pragma once
#include "game/tables/Table.h"

// One row per contest of brands.
struct VTableBrandTournament : Table {
    COLUMNS("brand_tournament", ID_ID, ID_NAME, ID_TYPE, ID_RANK_ID, ID_TARGET, ID_REWARD_REQUIRE_SCORE, ID_CHEST_1,
            ID_CHEST_2, ID_CHEST_3, ID_CHEST_4, ID_CHEST_5, ID_CHEST_6, ID_CHEST_7, ID_CHEST_8, ID_CHEST_9, ID_CHEST_10,
            ID_GUARANTEE_CHEST);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Type = cell(ID_TYPE);                        // "brand_tournament" or "brand_pk"
        std::string RankId = cell(ID_RANK_ID);                   // the server's list
        std::string Target = cell(ID_TARGET);                    // level target that scores
        int RewardRequireScore = cell(ID_REWARD_REQUIRE_SCORE);  // the player's own score that a reward asks for
        COLUMN_GROUP(int, Chest, 10, ID_CHEST_1, 1);             // by rank; in a "brand_pk" 0 is the winners'
        int GuaranteeChest = cell(ID_GUARANTEE_CHEST);           // unused
    };
    ROWS(int);
};
TABLE(BrandTournament);
