/*
 * Lays out a month of sign-in rewards: an item for each day, and one monthly item for players who
 * sign in often enough. The daily rewards are two parallel arrays, so one day index fetches both
 * the item and its number.
 */
#pragma once
#include "game/tables/Table.h"

// One row per calendar month. Index i is day i + 1.
struct VTableMonthlySignIn : Table {
    // Day columns must stay in id and number pairs with no gap, since the groups below name just
    // the first pair and reach the other days by counting.
    COLUMNS("monthly_sign_in", ID_ID, ID_NAME, ID_YEAR, ID_MONTH, ID_MIN_SIGN_IN_TIMES, ID_MONTHLY_ITEM_ID,
            ID_MONTHLY_ITEM_NUM, ID_MONTHLY_ITEM_ICON, ID_DAY_ITEM_ID_1, ID_DAY_ITEM_NUM_1, ID_DAY_ITEM_ID_2,
            ID_DAY_ITEM_NUM_2, ID_DAY_ITEM_ID_3, ID_DAY_ITEM_NUM_3, ID_DAY_ITEM_ID_4, ID_DAY_ITEM_NUM_4,
            ID_DAY_ITEM_ID_5, ID_DAY_ITEM_NUM_5, ID_DAY_ITEM_ID_6, ID_DAY_ITEM_NUM_6, ID_DAY_ITEM_ID_7,
            ID_DAY_ITEM_NUM_7, ID_DAY_ITEM_ID_8, ID_DAY_ITEM_NUM_8, ID_DAY_ITEM_ID_9, ID_DAY_ITEM_NUM_9,
            ID_DAY_ITEM_ID_10, ID_DAY_ITEM_NUM_10, ID_DAY_ITEM_ID_11, ID_DAY_ITEM_NUM_11, ID_DAY_ITEM_ID_12,
            ID_DAY_ITEM_NUM_12, ID_DAY_ITEM_ID_13, ID_DAY_ITEM_NUM_13, ID_DAY_ITEM_ID_14, ID_DAY_ITEM_NUM_14,
            ID_DAY_ITEM_ID_15, ID_DAY_ITEM_NUM_15, ID_DAY_ITEM_ID_16, ID_DAY_ITEM_NUM_16, ID_DAY_ITEM_ID_17,
            ID_DAY_ITEM_NUM_17, ID_DAY_ITEM_ID_18, ID_DAY_ITEM_NUM_18, ID_DAY_ITEM_ID_19, ID_DAY_ITEM_NUM_19,
            ID_DAY_ITEM_ID_20, ID_DAY_ITEM_NUM_20, ID_DAY_ITEM_ID_21, ID_DAY_ITEM_NUM_21, ID_DAY_ITEM_ID_22,
            ID_DAY_ITEM_NUM_22, ID_DAY_ITEM_ID_23, ID_DAY_ITEM_NUM_23, ID_DAY_ITEM_ID_24, ID_DAY_ITEM_NUM_24,
            ID_DAY_ITEM_ID_25, ID_DAY_ITEM_NUM_25, ID_DAY_ITEM_ID_26, ID_DAY_ITEM_NUM_26, ID_DAY_ITEM_ID_27,
            ID_DAY_ITEM_NUM_27, ID_DAY_ITEM_ID_28, ID_DAY_ITEM_NUM_28, ID_DAY_ITEM_ID_29, ID_DAY_ITEM_NUM_29,
            ID_DAY_ITEM_ID_30, ID_DAY_ITEM_NUM_30, ID_DAY_ITEM_ID_31, ID_DAY_ITEM_NUM_31);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Year = cell(ID_YEAR);
        int Month = cell(ID_MONTH);
        int MinSignInTimes = cell(ID_MIN_SIGN_IN_TIMES);  // days that earn the monthly item
        int MonthlyItemId = cell(ID_MONTHLY_ITEM_ID);
        int MonthlyItemNum = cell(ID_MONTHLY_ITEM_NUM);
        std::string MonthlyItemIcon = cell(ID_MONTHLY_ITEM_ICON);
        // Day d is at index d - 1, two columns per day: day 3 is index 2, four columns after
        // ID_DAY_ITEM_ID_1, which is ID_DAY_ITEM_ID_3. The size is 31 for shorter months too, so
        // the array length doesn't tell how many days the month has.
        COLUMN_GROUP(int, DayItemId, 31, ID_DAY_ITEM_ID_1, 2);
        COLUMN_GROUP(int, DayItemNum, 31, ID_DAY_ITEM_NUM_1, 2);
    };
    ROWS(int);
};
TABLE(MonthlySignIn);
