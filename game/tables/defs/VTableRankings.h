#pragma once
#include "game/tables/Table.h"

// One row per range of ranks with its rewards.
struct VTableRankings : Table {
    COLUMNS("rankings", ID_ID, ID_NAME, ID_LEFT_RANK_REGION, ID_RIGHT_RANK_REGION, ID_RANK_SHOW, ID_LUXURY_ITEM_1,
            ID_LUXURY_NUM_1, ID_LUXURY_ITEM_2, ID_LUXURY_NUM_2, ID_LUXURY_ITEM_3, ID_LUXURY_NUM_3, ID_LEVEL_ITEM_1,
            ID_LEVEL_NUM_1, ID_LEVEL_ITEM_2, ID_LEVEL_NUM_2, ID_LEVEL_ITEM_3, ID_LEVEL_NUM_3, ID_CH_STAGE_ITEM_1,
            ID_CH_STAGE_NUM_1, ID_CH_STAGE_ITEM_2, ID_CH_STAGE_NUM_2, ID_CH_STAGE_ITEM_3, ID_CH_STAGE_NUM_3);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int LeftRankRegion = cell(ID_LEFT_RANK_REGION);
        int RightRankRegion = cell(ID_RIGHT_RANK_REGION);
        int RankShow = cell(ID_RANK_SHOW);                      // above 0: shown and asked from the server
        COLUMN_GROUP(int, LuxuryItem, 3, ID_LUXURY_ITEM_1, 2);  // for the ranking by beauty
        COLUMN_GROUP(int, LuxuryNum, 3, ID_LUXURY_NUM_1, 2);
        COLUMN_GROUP(int, LevelItem, 3, ID_LEVEL_ITEM_1, 2);  // for the ranking by level
        COLUMN_GROUP(int, LevelNum, 3, ID_LEVEL_NUM_1, 2);
        COLUMN_GROUP(int, ChStageItem, 3, ID_CH_STAGE_ITEM_1, 2);  // for the ranking by stages of the weekly challenge
        COLUMN_GROUP(int, ChStageNum, 3, ID_CH_STAGE_NUM_1, 2);
    };
    ROWS(int);
};
TABLE(Rankings);
