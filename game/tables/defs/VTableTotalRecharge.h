#pragma once
#include "game/tables/Table.h"

// One row per event that rewards the recharged total in four steps.
struct VTableTotalRecharge : Table {
    COLUMNS("total_recharge", ID_ID, ID_NAME, ID_PHOTO_ID, ID_GEAR_1, ID_CHEST_ID_1, ID_PIC_1, ID_PHOTO_PIC_1,
            ID_GEAR_2, ID_CHEST_ID_2, ID_PIC_2, ID_PHOTO_PIC_2, ID_GEAR_3, ID_CHEST_ID_3, ID_PIC_3, ID_PHOTO_PIC_3,
            ID_GEAR_4, ID_CHEST_ID_4, ID_PIC_4, ID_PHOTO_PIC_4);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string PhotoId = cell(ID_PHOTO_ID);   // unused
        COLUMN_GROUP(int, Gear, 4, ID_GEAR_1, 4);  // total that reaches the step
        COLUMN_GROUP(int, ChestId, 4, ID_CHEST_ID_1, 4);
        COLUMN_GROUP(std::string, Pic, 4, ID_PIC_1, 4);
        COLUMN_GROUP(std::string, PhotoPic, 4, ID_PHOTO_PIC_1, 4);
    };
    ROWS(int);
};
TABLE(TotalRecharge);
