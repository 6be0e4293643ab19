#pragma once
#include "game/tables/Table.h"

// One row per main level; the number of rows is the number of levels.
struct VTableM3Level : Table {
    COLUMNS("m3_level", ID_ID, ID_NAME, ID_LAST_VERSION_LEVEL, ID_LEVEL_FILE, ID_TUTORIAL_LEVEL_FILE_1,
            ID_TUTORIAL_LEVEL_FILE_2, ID_TUTORIAL_COMPLETE_IS_SHOW, ID_HARD_LEVEL, ID_REWARD_BASIC_COIN, ID_GEM_REWARD,
            ID_ITEM_RECOMMEND, ID_REMIND_PRE_BOOSTER_ID, ID_REMIND_PRE_BOOSTER_FAIL, ID_CONSTANT_FAIL_NUMS_1,
            ID_CONSTANT_FAIL_NUMS_2, ID_CONSTANT_FAIL_NUMS_3, ID_VALID_FAIL_DAYS, ID_ACTIVE_FAIL_DAYS,
            ID_ACTIVE_FAIL_NUMS, ID_FAIL_DAYS_RANGE, ID_CONSUME_SCORE, ID_LEVEL_INSURANCE_1, ID_LEVEL_INSURANCE_2,
            ID_LEVEL_INSURANCE_3, ID_PRE_BOOSTER_RV, ID_ENTRY_LIFE, ID_CONSTANT_FAIL_TIMES, ID_STANDARD_PASS_RATE,
            ID_DIFFICULTY_MOVE_REDUCE_1, ID_DIFFICULTY_MOVE_REDUCE_2, ID_DIFFICULTY_MOVE_REDUCE_3, ID_BREAK_LEVEL_GROUP,
            ID_IS_UNLIMITED_STEP, ID_IS_ELITE_LOOP_LEVEL, ID_PASS_RATE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        // file for players who keep the previous version; "_null": none
        std::string LastVersionLevel = cell(ID_LAST_VERSION_LEVEL);
        std::string LevelFile = cell(ID_LEVEL_FILE);  // under Levels/
        // pages played before; empty: none
        COLUMN_GROUP(std::string, TutorialLevelFile, 2, ID_TUTORIAL_LEVEL_FILE_1, 1);
        int TutorialCompleteIsShow = cell(ID_TUTORIAL_COMPLETE_IS_SHOW);  // 1: played again after the tutorial
        int HardLevel = cell(ID_HARD_LEVEL);                              // 0 normal, 1 hard, 2 super hard
        int RewardBasicCoin = cell(ID_REWARD_BASIC_COIN);
        int GemReward = cell(ID_GEM_REWARD);
        int ItemRecommend = cell(ID_ITEM_RECOMMEND);                  // unused
        int RemindPreBoosterId = cell(ID_REMIND_PRE_BOOSTER_ID);      // item
        int RemindPreBoosterFail = cell(ID_REMIND_PRE_BOOSTER_FAIL);  // failures before it is recommended
        // failures that start each stage of protection; -1: never
        COLUMN_GROUP(int, ConstantFailNums, 3, ID_CONSTANT_FAIL_NUMS_1, 1);
        int ValidFailDays = cell(ID_VALID_FAIL_DAYS);  // days with failures that bring protection; -1: off
        // days with ActiveFailNums failures that bring protection; -1: off
        int ActiveFailDays = cell(ID_ACTIVE_FAIL_DAYS);
        int ActiveFailNums = cell(ID_ACTIVE_FAIL_NUMS);  // -1: off
        int FailDaysRange = cell(ID_FAIL_DAYS_RANGE);    // days of statistics that count
        int ConsumeScore = cell(ID_CONSUME_SCORE);       // spending that the last stage of protection asks for
        COLUMN_GROUP(std::string, LevelInsurance, 3, ID_LEVEL_INSURANCE_1, 1);  // easier files by stage; empty: none
        // a video gives a booster: 1 always, 2 after a loss, else never
        int PreBoosterRv = cell(ID_PRE_BOOSTER_RV);
        int EntryLife = cell(ID_ENTRY_LIFE);  // unused
        int ConstantFailTimes = cell(ID_CONSTANT_FAIL_TIMES);
        float StandardPassRate = cell(ID_STANDARD_PASS_RATE);                        // used to rate players
        COLUMN_GROUP(int, DifficultyMoveReduce, 3, ID_DIFFICULTY_MOVE_REDUCE_1, 1);  // moves taken away
        int BreakLevelGroup = cell(ID_BREAK_LEVEL_GROUP);                            // break_level_group; -1: none
        int IsUnlimitedStep = cell(ID_IS_UNLIMITED_STEP);                            // 1: any number of moves
        int IsEliteLoopLevel = cell(ID_IS_ELITE_LOOP_LEVEL);                         // 1: elite lines may repeat it
        float PassRate = cell(ID_PASS_RATE);  // 5 and a fifth of the percent of plays that win; elite lines pick by it
    };
    ROWS(int);
};
TABLE(M3Level);
