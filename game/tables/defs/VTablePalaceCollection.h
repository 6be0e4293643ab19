#pragma once
#include "game/tables/Table.h"

// One row per item of the palace collection.
struct VTablePalaceCollection : Table {
    COLUMNS("palace_collection", ID_ID, ID_NAME, ID_TITLE, ID_DESC, ID_PIC_UNLOCK, ID_PIC, ID_CHAPTER_ID, ID_ORDER,
            ID_TYPE, ID_GET_TYPE, ID_GET_TYPE_DESC, ID_GET_REWARD);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Title = cell(ID_TITLE);           // text id
        std::string Desc = cell(ID_DESC);             // text id
        std::string PicUnlock = cell(ID_PIC_UNLOCK);  // while it is not owned
        std::string Pic = cell(ID_PIC);
        int ChapterId = cell(ID_CHAPTER_ID);  // palace_chapter
        int Order = cell(ID_ORDER);
        int Type = cell(ID_TYPE);                          // 1: with a mark of its level
        int GetType = cell(ID_GET_TYPE);                   // 1 nowhere, 2 lucky draw, 3 palace map, 4 jigsaw
        std::string GetTypeDesc = cell(ID_GET_TYPE_DESC);  // text id
        int GetReward = cell(ID_GET_REWARD);               // chest
    };
    ROWS(int);
};
TABLE(PalaceCollection);
