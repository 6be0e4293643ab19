#pragma once
#include "game/tables/Table.h"

// One row per head picture.
struct VTableHeadSculpture : Table {
    COLUMNS("head_sculpture", ID_ID, ID_NAME, ID_ORDER, ID_IS_DEFAULT, ID_UNLOCK_LEVEL, ID_TYPE, ID_TYPE_PARAM,
            ID_PIC_RES, ID_GET_DESC);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Order = cell(ID_ORDER);           // the highest default is everybody's first
        int IsDefault = cell(ID_IS_DEFAULT);  // 1: everybody owns it
        int UnlockLevel = cell(ID_UNLOCK_LEVEL);
        std::string Type = cell(ID_TYPE);             // "festival" and "battle_pass": shown while that runs
        std::string TypeParam = cell(ID_TYPE_PARAM);  // festival's PlatformId, or battle_pass
        std::string PicRes = cell(ID_PIC_RES);
        std::string GetDesc = cell(ID_GET_DESC);  // text id
    };
    ROWS(int);
};
TABLE(HeadSculpture);
