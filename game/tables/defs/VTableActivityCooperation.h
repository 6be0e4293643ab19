#pragma once
#include "game/tables/Table.h"

// One row per dated promotion with a link.
struct VTableActivityCooperation : Table {
    COLUMNS("activity_cooperation", ID_ID, ID_NAME, ID_ACTIVITY_BEGINNING_YEAR, ID_ACTIVITY_BEGINNING_MONTH,
            ID_ACTIVITY_BEGINNING_DAY, ID_ACTIVITY_BEGINNING_TIME, ID_ACTIVITY_ENDING_YEAR, ID_ACTIVITY_ENDING_MONTH,
            ID_ACTIVITY_ENDING_DAY, ID_ACTIVITY_ENDING_TIME, ID_POP_DIALOG_LEVEL, ID_POP_DIALOG_NUM, ID_POP_DIALOG_DATA,
            ID_POP_DIALOG_NAME, ID_URL);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int ActivityBeginningYear = cell(ID_ACTIVITY_BEGINNING_YEAR);
        int ActivityBeginningMonth = cell(ID_ACTIVITY_BEGINNING_MONTH);
        int ActivityBeginningDay = cell(ID_ACTIVITY_BEGINNING_DAY);
        int ActivityBeginningTime = cell(ID_ACTIVITY_BEGINNING_TIME);  // hours, local time
        int ActivityEndingYear = cell(ID_ACTIVITY_ENDING_YEAR);
        int ActivityEndingMonth = cell(ID_ACTIVITY_ENDING_MONTH);
        int ActivityEndingDay = cell(ID_ACTIVITY_ENDING_DAY);
        int ActivityEndingTime = cell(ID_ACTIVITY_ENDING_TIME);  // hours, local time
        int PopDialogLevel = cell(ID_POP_DIALOG_LEVEL);          // -1: never
        int PopDialogNum = cell(ID_POP_DIALOG_NUM);              // times at most
        std::string PopDialogData = cell(ID_POP_DIALOG_DATA);    // kind of promotion
        std::string PopDialogName = cell(ID_POP_DIALOG_NAME);
        std::string Url = cell(ID_URL);
    };
    ROWS(int);
};
TABLE(ActivityCooperation);
