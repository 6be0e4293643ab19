/*
 * Puts the terms of a membership in one row: the store entry that sells it, the trial, the daily
 * gems, and two sets of three items, one given per day and one given once.
 */
#pragma once
#include "game/tables/Table.h"

// Row 1 is the paid membership.
struct VTableMembership : Table {
    COLUMNS("membership", ID_ID, ID_NAME, ID_IAP_ID, ID_LAST_CYCLE, ID_FREE_DAYS, ID_MEM_LOGIN_REWARD_GEM,
            ID_PER_DAY_ITEM_ID_1, ID_PER_DAY_ITEM_NUM_1, ID_PER_DAY_ITEM_ID_2, ID_PER_DAY_ITEM_NUM_2,
            ID_PER_DAY_ITEM_ID_3, ID_PER_DAY_ITEM_NUM_3, ID_ONCE_REWARD_ITEM_ID_1, ID_ONCE_REWARD_ITEM_NUM_1,
            ID_ONCE_REWARD_ITEM_ID_2, ID_ONCE_REWARD_ITEM_NUM_2, ID_ONCE_REWARD_ITEM_ID_3, ID_ONCE_REWARD_ITEM_NUM_3,
            ID_SHOW_SALE_OFF, ID_SUPPLEMENT_GEM);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int IapId = cell(ID_IAP_ID);                            // iap_store
        std::string LastCycle = cell(ID_LAST_CYCLE);            // unused
        int FreeDays = cell(ID_FREE_DAYS);                      // days of trial
        int MemLoginRewardGem = cell(ID_MEM_LOGIN_REWARD_GEM);  // gems a day
        // Ids and numbers alternate in the sheet, so both groups step by 2 from neighbouring
        // starts: index 2 pairs ID_PER_DAY_ITEM_ID_3 with ID_PER_DAY_ITEM_NUM_3.
        COLUMN_GROUP(int, PerDayItemId, 3, ID_PER_DAY_ITEM_ID_1, 2);
        COLUMN_GROUP(int, PerDayItemNum, 3, ID_PER_DAY_ITEM_NUM_1, 2);
        // Same layout as the daily items, starting right after their last number column.
        COLUMN_GROUP(int, OnceRewardItemId, 3, ID_ONCE_REWARD_ITEM_ID_1, 2);
        COLUMN_GROUP(int, OnceRewardItemNum, 3, ID_ONCE_REWARD_ITEM_NUM_1, 2);
        int ShowSaleOff = cell(ID_SHOW_SALE_OFF);     // percent
        int SupplementGem = cell(ID_SUPPLEMENT_GEM);  // price of a missed day of the sign-in
    };
    ROWS(int);
};
TABLE(Membership);
