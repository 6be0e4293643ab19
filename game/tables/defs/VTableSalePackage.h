/*
 * Maps the "sale_package" table to typed rows keyed by int, filled from their cells when an Entry
 * is constructed. Each row describes two offers side by side: the store pack, which points to
 * iap_store by IapPckId, and the currency pack, whose price is CurrencyNum of the item CurrencyId.
 * Both have their own animation and their own backgrounds for before and after.
 */
#pragma once
#include "game/tables/Table.h"

// One row per sale: a store pack and a pack for currency.
struct VTableSalePackage : Table {
    COLUMNS("sale_package", ID_ID, ID_NAME, ID_ICON, ID_TITLE, ID_DIALOG_ANIMATION, ID_IAP_PCK_BG_BEFORE,
            ID_IAP_PCK_BG_AFTER, ID_IAP_PCK_ANIMATION, ID_IAP_PCK_ID, ID_CURRENCY_PCK_BG_BEFORE,
            ID_CURRENCY_PCK_BG_AFTER, ID_CURRENCY_PCK_ANIMATION, ID_CURRENCY_PCK_TITLE, ID_CURRENCY_ID, ID_CURRENCY_NUM,
            ID_EXTRA_PCT, ID_ITEM_ID_1, ID_ITEM_NUM_1, ID_ITEM_ID_2, ID_ITEM_NUM_2, ID_ITEM_ID_3, ID_ITEM_NUM_3,
            ID_ITEM_ID_4, ID_ITEM_NUM_4, ID_ITEM_ID_5, ID_ITEM_NUM_5);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Icon = cell(ID_ICON);
        std::string Title = cell(ID_TITLE);  // unused
        std::string DialogAnimation = cell(ID_DIALOG_ANIMATION);
        std::string IapPckBgBefore = cell(ID_IAP_PCK_BG_BEFORE);
        std::string IapPckBgAfter = cell(ID_IAP_PCK_BG_AFTER);
        std::string IapPckAnimation = cell(ID_IAP_PCK_ANIMATION);
        int IapPckId = cell(ID_IAP_PCK_ID);  // iap_store
        std::string CurrencyPckBgBefore = cell(ID_CURRENCY_PCK_BG_BEFORE);
        std::string CurrencyPckBgAfter = cell(ID_CURRENCY_PCK_BG_AFTER);
        std::string CurrencyPckAnimation = cell(ID_CURRENCY_PCK_ANIMATION);
        std::string CurrencyPckTitle = cell(ID_CURRENCY_PCK_TITLE);  // text id
        int CurrencyId = cell(ID_CURRENCY_ID);                       // item
        int CurrencyNum = cell(ID_CURRENCY_NUM);
        // A whole percentage: 30 means 30 percent, not a factor of 0.3.
        int ExtraPct = cell(ID_EXTRA_PCT);  // percent saved; 0: no label
        // The step of 2 skips the number columns in between: ID_ITEM_ID_1, then ID_ITEM_ID_2.
        // ItemNum at the same index belongs to the item.
        COLUMN_GROUP(int, ItemId, 5, ID_ITEM_ID_1, 2);
        COLUMN_GROUP(int, ItemNum, 5, ID_ITEM_NUM_1, 2);
    };
    ROWS(int);
};
TABLE(SalePackage);
