#pragma once
#include "game/tables/Table.h"

// One row per booster.
struct VTableBooster : Table {
    COLUMNS("booster", ID_ID, ID_NAME, ID_ORDER, ID_UNLOCK_LEVEL, ID_UNLOCK_NUM, ID_TITLE, ID_DESC, ID_USE_DESC,
            ID_RESOURCE, ID_RESOURCE_PCK, ID_UNLOCK_RESOURCE, ID_RESOURCE_SUB_1, ID_RESOURCE_SUB_2, ID_BUY_ABLE,
            ID_BUY_NUM, ID_BUY_PRICE, ID_BUY_PRICE_S, ID_UNLIMITED_INTRO, ID_DAILY_OFF_ORI_PRICE, ID_IAP_STORE_ID);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Order = cell(ID_ORDER);
        int UnlockLevel = cell(ID_UNLOCK_LEVEL);
        int UnlockNum = cell(ID_UNLOCK_NUM);      // given when it unlocks
        std::string Title = cell(ID_TITLE);       // text id
        std::string Desc = cell(ID_DESC);         // text id
        std::string UseDesc = cell(ID_USE_DESC);  // text id
        std::string Resource = cell(ID_RESOURCE);
        std::string ResourcePck = cell(ID_RESOURCE_PCK);
        std::string UnlockResource = cell(ID_UNLOCK_RESOURCE);
        COLUMN_GROUP(std::string, ResourceSub, 2, ID_RESOURCE_SUB_1, 1);  // icons of its sub-items; empty: none
        int BuyAble = cell(ID_BUY_ABLE);                                  // unused
        int BuyNum = cell(ID_BUY_NUM);                                    // in one bundle
        int BuyPrice = cell(ID_BUY_PRICE);                                // gems for the bundle
        int BuyPriceS = cell(ID_BUY_PRICE_S);                             // gems for one
        int UnlimitedIntro = cell(ID_UNLIMITED_INTRO);                    // 1: explained as unlimited where it unlocks
        int DailyOffOriPrice = cell(ID_DAILY_OFF_ORI_PRICE);              // before the members' discount of the day
        int IapStoreId = cell(ID_IAP_STORE_ID);                           // pack offered when gems are short
    };
    ROWS(std::string);
};
TABLE(Booster);
