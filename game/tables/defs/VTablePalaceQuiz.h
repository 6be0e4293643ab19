#pragma once
#include "game/tables/Table.h"

// One row per quiz.
struct VTablePalaceQuiz : Table {
    COLUMNS("palace_quiz", ID_ID, ID_NAME, ID_QUIZ_NUM_1, ID_QUIZ_NUM_2, ID_REWARD_BASIC, ID_REWARD_ADDITION);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        COLUMN_GROUP(int, QuizNum, 2, ID_QUIZ_NUM_1, 1);  // questions of type 1, and of type 2
        int RewardBasic = cell(ID_REWARD_BASIC);          // chest
        int RewardAddition = cell(ID_REWARD_ADDITION);    // chest when all was right
    };
    ROWS(int);
};
TABLE(PalaceQuiz);
