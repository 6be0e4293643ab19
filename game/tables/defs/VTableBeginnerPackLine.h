#pragma once
#include "game/tables/Table.h"

// One row per step of the line of packs offered one after the other.
struct VTableBeginnerPackLine : Table {
    COLUMNS("beginner_pack_line", ID_ID, ID_NAME, ID_LEVEL, ID_IAP_ID, ID_IS_PACK_POP_AGAIN, ID_BUY_AFTER,
            ID_NOT_BUY_AFTER, ID_AFTER_LINE_CD);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Level = cell(ID_LEVEL);
        int IapId = cell(ID_IAP_ID);                      // iap_store
        int IsPackPopAgain = cell(ID_IS_PACK_POP_AGAIN);  // 1: may be offered again
        int BuyAfter = cell(ID_BUY_AFTER);                // next step when bought
        int NotBuyAfter = cell(ID_NOT_BUY_AFTER);         // next step when not
        int AfterLineCd = cell(ID_AFTER_LINE_CD);         // seconds of pause before the next step
    };
    ROWS(int);
};
TABLE(BeginnerPackLine);
