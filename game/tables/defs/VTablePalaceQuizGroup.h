/*
 * Maps the "palace_quiz_group" table to typed rows keyed by int, each with a question, its right
 * answer and three wrong ones.
 */
#pragma once
#include "game/tables/Table.h"

// One row per question.
struct VTablePalaceQuizGroup : Table {
    COLUMNS("palace_quiz_group", ID_ID, ID_NOTE, ID_QUIZ_TYPE, ID_QUESTION, ID_ANSWER_TRUE, ID_ANSWER_FALSE_1,
            ID_ANSWER_FALSE_2, ID_ANSWER_FALSE_3);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Note = cell(ID_NOTE);               // unused
        int QuizType = cell(ID_QUIZ_TYPE);              // 1 or 2
        std::string Question = cell(ID_QUESTION);       // text id
        std::string AnswerTrue = cell(ID_ANSWER_TRUE);  // text id
        // The right answer is known by its own column, so no index of it is stored.
        COLUMN_GROUP(std::string, AnswerFalse, 3, ID_ANSWER_FALSE_1, 1);
    };
    ROWS(int);
};
TABLE(PalaceQuizGroup);
