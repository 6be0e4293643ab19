#pragma once
#include "game/tables/Table.h"

// One row per date. Dates that are not listed count as holidays.
struct VTableUnderAgeHoliday : Table {
    COLUMNS("under_age_holiday", ID_ID, ID_NAME, ID_DATE_TYPE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);  // yyyymmdd
        std::string Name = cell(ID_NAME);
        int DateType = cell(ID_DATE_TYPE);  // 0: an ordinary day; else a holiday
    };
    ROWS(int);
};
TABLE(UnderAgeHoliday);
