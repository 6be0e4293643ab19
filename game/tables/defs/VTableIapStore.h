#pragma once
#include "game/tables/Table.h"

// One row per product of the store.
struct VTableIapStore : Table {
    COLUMNS("iap_store", ID_ID, ID_NAME, ID_TYPE, ID_TYPE_PARAM, ID_PURCHASE_ORDER, ID_ORDER, ID_PAID_ORDER,
            ID_DEFAULT_SHOW, ID_IS_SHOW, ID_RECOMMEND_ORDER_IOS, ID_RECOMMEND_ORDER_ANDROID, ID_RESTORE,
            ID_IS_PAID_SPECIAL, ID_TITLE, ID_DESCRIPTION, ID_ICON_RES, ID_MARK_TYPE, ID_FIRST_DOUBLE, ID_EXTRA_PERCENT,
            ID_EXTRA_PERCENT_TYPE, ID_BUY_LIMIT_TYPE, ID_BUY_MAX_NUM, ID_LIMITED_TIME, ID_LIMITED_TIME_NOTICE,
            ID_PURCHASE_DOLLAR, ID_GEM_NUM, ID_UNLIMITED_ENERGY, ID_PRE_LINE_ERASE, ID_PRE_DOUBLE_BOMB,
            ID_PRE_COLOR_ERASE, ID_IN_ONE_ERASE, ID_IN_LINE_ERASE, ID_IN_BOMB_SET, ID_IN_SHUFFLE, ID_FILL_ENERGY,
            ID_ITEM_ID, ID_ITEM_NUM, ID_ITEM_FURNITURE_ID, ID_ITEM_FURNITURE_NUM, ID_BONUS_ID, ID_BONUS_NUM,
            ID_CHEST_ID, ID_REMOVE_ADS_ORDER_1, ID_REMOVE_ADS_ORDER_2, ID_PRODUCT_TYPE, ID_PRODUCT_IDENTIFIER_IOS,
            ID_PRODUCT_IDENTIFIER_ANDROID, ID_PRODUCT_IDENTIFIER_FACEBOOK, ID_TEMPLATE, ID_CONTINUE_ORDER,
            ID_CONTINUE_PACKAGE_RES);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        // VGameTableTools::IAP_TYPE_..., "energy", "bank", "booster" or "return_house"
        std::string Type = cell(ID_TYPE);
        std::string TypeParam = cell(ID_TYPE_PARAM);  // unused
        int PurchaseOrder = cell(ID_PURCHASE_ORDER);  // step of a "limit_repaypack"
        int Order = cell(ID_ORDER);
        int PaidOrder = cell(ID_PAID_ORDER);                   // for players who paid, with the switch UseDescending
        int DefaultShow = cell(ID_DEFAULT_SHOW);               // 1: in sight without opening the rest
        int IsShow = cell(ID_IS_SHOW);                         // 1: listed in the shop
        int RecommendOrderIos = cell(ID_RECOMMEND_ORDER_IOS);  // unused
        int RecommendOrderAndroid = cell(ID_RECOMMEND_ORDER_ANDROID);
        int Restore = cell(ID_RESTORE);                  // unused
        int IsPaidSpecial = cell(ID_IS_PAID_SPECIAL);    // 1: who buys only such products sees adverts as if unpaid
        std::string Title = cell(ID_TITLE);              // text id
        std::string Description = cell(ID_DESCRIPTION);  // text id
        std::string IconRes = cell(ID_ICON_RES);
        int MarkType = cell(ID_MARK_TYPE);            // 1 hot, 2 best offer, 3 for members, but in an extra sale "once"
        int FirstDouble = cell(ID_FIRST_DOUBLE);      // 1: the first purchase pays GemNum twice
        float ExtraPercent = cell(ID_EXTRA_PERCENT);  // percent saved, below 100; 0: no label
        int ExtraPercentType = cell(ID_EXTRA_PERCENT_TYPE);  // label: 0 "percent off", else "times"
        int BuyLimitType = cell(ID_BUY_LIMIT_TYPE);          // 0 none, 1 BuyMaxNum in all, 2 BuyMaxNum a day
        int BuyMaxNum = cell(ID_BUY_MAX_NUM);
        int LimitedTime = cell(ID_LIMITED_TIME);               // seconds on offer; below 1: always
        int LimitedTimeNotice = cell(ID_LIMITED_TIME_NOTICE);  // seconds before the end
        float PurchaseDollar = cell(ID_PURCHASE_DOLLAR);       // yuan, when the store tells no price; counted in totals
        int GemNum = cell(ID_GEM_NUM);
        int UnlimitedEnergy = cell(ID_UNLIMITED_ENERGY);  // seconds
        int PreLineErase = cell(ID_PRE_LINE_ERASE);
        int PreDoubleBomb = cell(ID_PRE_DOUBLE_BOMB);
        int PreColorErase = cell(ID_PRE_COLOR_ERASE);
        int InOneErase = cell(ID_IN_ONE_ERASE);
        int InLineErase = cell(ID_IN_LINE_ERASE);
        int InBombSet = cell(ID_IN_BOMB_SET);
        int InShuffle = cell(ID_IN_SHUFFLE);
        int FillEnergy = cell(ID_FILL_ENERGY);
        int ItemId = cell(ID_ITEM_ID);
        int ItemNum = cell(ID_ITEM_NUM);
        int ItemFurnitureId = cell(ID_ITEM_FURNITURE_ID);
        int ItemFurnitureNum = cell(ID_ITEM_FURNITURE_NUM);
        int BonusId = cell(ID_BONUS_ID);
        int BonusNum = cell(ID_BONUS_NUM);
        int ChestId = cell(ID_CHEST_ID);  // its contents come along
        // place in each list of the remove-ads dialog; 0: not there
        COLUMN_GROUP(int, RemoveAdsOrder, 2, ID_REMOVE_ADS_ORDER_1, 1);
        int ProductType = cell(ID_PRODUCT_TYPE);  // 0 consumable, 1 lasting, 2 subscription
        std::string ProductIdentifierIos = cell(ID_PRODUCT_IDENTIFIER_IOS);
        // also on every other platform than iOS
        std::string ProductIdentifierAndroid = cell(ID_PRODUCT_IDENTIFIER_ANDROID);
        std::string ProductIdentifierFacebook = cell(ID_PRODUCT_IDENTIFIER_FACEBOOK);  // unused
        std::string Template = cell(ID_TEMPLATE);                                      // dialog that presents it
        int ContinueOrder = cell(ID_CONTINUE_ORDER);  // place among the offers in levels
        // picture among the offers in levels; of a battle pass a template
        std::string ContinuePackageRes = cell(ID_CONTINUE_PACKAGE_RES);
    };
    ROWS(int);
};
TABLE(IapStore);
