#pragma once
#include "game/tables/Table.h"

// One row per set of puzzles.
struct VTableJigsawPuzzle : Table {
    COLUMNS("jigsaw_puzzle", ID_ID, ID_NAME, ID_PUZZLE_TYPE, ID_QUEST_GROUP, ID_PUZZLE_PIC_1, ID_PUZZLE_PIC_2,
            ID_PUZZLE_PIC_3, ID_PUZZLE_PIC_4, ID_PUZZLE_DEBRIS_1, ID_PUZZLE_DEBRIS_2, ID_PUZZLE_DEBRIS_3,
            ID_PUZZLE_DEBRIS_4, ID_PUZZLE_DEBRIS_5, ID_PUZZLE_DEBRIS_6, ID_PUZZLE_DEBRIS_7, ID_PUZZLE_DEBRIS_8,
            ID_PUZZLE_DEBRIS_9, ID_PUZZLE_CHEST_ID, ID_PUZZLE_COLLECTION_1, ID_PUZZLE_COLLECTION_2,
            ID_PUZZLE_COLLECTION_3, ID_PUZZLE_COLLECTION_4);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        // "palace": a puzzle for each chapter; any other: nothing to play
        std::string PuzzleType = cell(ID_PUZZLE_TYPE);
        std::string QuestGroup = cell(ID_QUEST_GROUP);                      // of palace_quest
        COLUMN_GROUP(std::string, PuzzlePic, 4, ID_PUZZLE_PIC_1, 1);        // empty: none
        COLUMN_GROUP(int, PuzzleDebris, 9, ID_PUZZLE_DEBRIS_1, 1);          // price of each piece; below 1: none
        int PuzzleChestId = cell(ID_PUZZLE_CHEST_ID);                       // for each piece
        COLUMN_GROUP(int, PuzzleCollection, 4, ID_PUZZLE_COLLECTION_1, 1);  // chest for each finished puzzle
    };
    ROWS(int);
};
TABLE(JigsawPuzzle);
