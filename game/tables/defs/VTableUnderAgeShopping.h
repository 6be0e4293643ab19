#pragma once
#include "game/tables/Table.h"

// One row per band of ages with its limits for purchases.
struct VTableUnderAgeShopping : Table {
    COLUMNS("under_age_shopping", ID_ID, ID_NAME, ID_MIN_AGE, ID_MAX_AGE, ID_BUYING_LIMIT_ONCE, ID_BUYING_LIMIT_MONTH);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int MinAge = cell(ID_MIN_AGE);
        int MaxAge = cell(ID_MAX_AGE);                       // no longer in the band
        int BuyingLimitOnce = cell(ID_BUYING_LIMIT_ONCE);    // 0: nothing can be bought
        int BuyingLimitMonth = cell(ID_BUYING_LIMIT_MONTH);  // 0: nothing can be bought
    };
    ROWS(int);
};
TABLE(UnderAgeShopping);
