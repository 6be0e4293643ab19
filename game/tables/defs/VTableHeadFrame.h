#pragma once
#include "game/tables/Table.h"

// One row per frame around a head picture.
struct VTableHeadFrame : Table {
    COLUMNS("head_frame", ID_ID, ID_NAME, ID_ORDER, ID_IS_DEFAULT, ID_UNLOCK_LEVEL, ID_TYPE, ID_TYPE_PARAM, ID_PIC_RES,
            ID_GET_DESC, ID_PRE_HEAD_FRAME);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Order = cell(ID_ORDER);           // the highest default is everybody's first
        int IsDefault = cell(ID_IS_DEFAULT);  // 1: everybody owns it
        int UnlockLevel = cell(ID_UNLOCK_LEVEL);
        std::string Type = cell(ID_TYPE);             // "normal", "festival", "battle_pass" or "brand"
        std::string TypeParam = cell(ID_TYPE_PARAM);  // festival's PlatformId, or battle_pass
        std::string PicRes = cell(ID_PIC_RES);
        std::string GetDesc = cell(ID_GET_DESC);     // text id
        int PreHeadFrame = cell(ID_PRE_HEAD_FRAME);  // to own before; -1: none
    };
    ROWS(int);
};
TABLE(HeadFrame);
