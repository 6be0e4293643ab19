/*
 * Describes a weekly stage by its ten level files, its ticket reward and the main level that gates
 * it.
 */
#pragma once
#include "game/tables/Table.h"

// One row per stage of the weekly challenge.
struct VTableM3StageWeekly : Table {
    COLUMNS("m3_stage_weekly", ID_ID, ID_NAME, ID_M3_FILE_1, ID_M3_FILE_2, ID_M3_FILE_3, ID_M3_FILE_4, ID_M3_FILE_5,
            ID_M3_FILE_6, ID_M3_FILE_7, ID_M3_FILE_8, ID_M3_FILE_9, ID_M3_FILE_10, ID_REWARD_TICKET,
            ID_NEED_M3_MAIN_LEVEL, ID_RECOMMEND_MOVES, ID_BOOSTER_MOVE_MIN, ID_BOOSTER_MOVE_MAX);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        // The step is 1 because the file columns are adjacent: index 0 reads ID_M3_FILE_1 and
        // index 9 reads ID_M3_FILE_10. Another column put between them would be read as a file.
        COLUMN_GROUP(std::string, M3File, 10, ID_M3_FILE_1, 1);  // level files
        int RewardTicket = cell(ID_REWARD_TICKET);
        int NeedM3MainLevel = cell(ID_NEED_M3_MAIN_LEVEL);  // main level that opens it
        int RecommendMoves = cell(ID_RECOMMEND_MOVES);
        int BoosterMoveMin = cell(ID_BOOSTER_MOVE_MIN);  // unused
        int BoosterMoveMax = cell(ID_BOOSTER_MOVE_MAX);  // unused
    };
    ROWS(int);
};
TABLE(M3StageWeekly);
