#pragma once
#include "game/tables/Table.h"

// One row per standing leaderboard of brands.
struct VTableBrandResidentRanking : Table {
    COLUMNS("brand_resident_ranking", ID_ID, ID_NAME, ID_TYPE, ID_RANK_ID, ID_RANKING_SHOW_NUM);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Type = cell(ID_TYPE);       // "brand_total_ranking" or "brand_weekly_ranking"
        std::string RankId = cell(ID_RANK_ID);  // the server's list
        int RankingShowNum = cell(ID_RANKING_SHOW_NUM);
    };
    ROWS(int);
};
TABLE(BrandResidentRanking);
