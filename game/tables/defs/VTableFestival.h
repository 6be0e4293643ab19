#pragma once
#include "game/tables/Table.h"

// One row per festival. It is known everywhere by its PlatformId.
struct VTableFestival : Table {
    COLUMNS("festival", ID_ID, ID_PLATFORM_ID, ID_NAME, ID_TITLE, ID_DESC, ID_LEVEL, ID_SHOW_LEVEL,
            ID_IS_SPECIAL_LOADING, ID_IS_SPECIAL_TARGET, ID_PLATFORM, ID_START_YEAR, ID_START_MONTH, ID_START_DAY,
            ID_END_YEAR, ID_END_MONTH, ID_END_DAY, ID_PRE_NOTICE_HOURS, ID_GIFT_ID_1, ID_GIFT_NUM_1, ID_GIFT_ID_2,
            ID_GIFT_NUM_2, ID_GIFT_ID_3, ID_GIFT_NUM_3, ID_FESTIVAL_UI, ID_FESTIVAL_ICON, ID_PRE_NOTICE_RES,
            ID_PRE_NOTICE_DESC, ID_PRE_NOTICE_ICON, ID_FESTIVAL_HOUSE_ID, ID_ROOM_BUTTON_NAME, ID_ROOM_UNLOCK_ANIMATION,
            ID_CURRENCY_ID, ID_M3_CUR_MAIN, ID_M3_CUR_MAIN_PCT, ID_SALE_PACKAGE_ID, ID_CHARACTER_TEMPLATE_RES,
            ID_OPEN_RANK_PACK, ID_CURRENCY_PCK_IAP_1, ID_CURRENCY_PCK_IAP_2, ID_JIGSAW_PACKAGE_GROUP_ID_1,
            ID_IAP_PCK_ICON, ID_CURRENCY_PACKAGE_ID, ID_DIAMOND_RATIO, ID_FURNITURE_PACKAGE_ROOM1_ID_1,
            ID_FURNITURE_PACKAGE_ROOM1_ID_2, ID_FURNITURE_PACKAGE_ROOM2_ID_1, ID_FURNITURE_PACKAGE_ROOM2_ID_2,
            ID_FURNITURE_PACK_ROOM1_ICON, ID_FURNITURE_PACK_ROOM2_ICON, ID_FURNITURE_PACKAGE_ROOM1_PANEL_1,
            ID_FURNITURE_PACKAGE_ROOM1_PANEL_2, ID_FURNITURE_PACKAGE_ROOM2_PANEL_1, ID_FURNITURE_PACKAGE_ROOM2_PANEL_2,
            ID_FESTIVAL_OVER_DIALOG, ID_NOTIFICATION_START_ID, ID_NOTIFICATION_NOTICE_ID, ID_NOTIFICATION_END_ID,
            ID_IAP_GROUP_ID_1, ID_IAP_GROUP_ID_2, ID_IAP_GROUP_ICON, ID_IAP_GEM_GIVEAWAY_ID, ID_IAP_GEM_GIVEAWAY_NUM,
            ID_IAP_GEM_GIVEAWAY_TIMES, ID_IAP_GEM_GIVEAWAY_MARK, ID_FURNITURE_GIFT, ID_FURNITURE_GIFT_RANDOM_CD_TIME,
            ID_M3_CUR_WEEKLY_CH, ID_M3_CUR_WEEKLY_CH_PCT, ID_IAP_PCK_REWARD_MULTI, ID_IAP_PCK_REWARD_TIMES,
            ID_IAP_PCK_REWARD_MARK, ID_MULTIPLE_FESTIVAL_CURRENCY_TIME, ID_FESTIVAL_INITIAL_CUR_NUM,
            ID_EXPECT_FESTIVAL_CURRENCY, ID_MULTIPLE_FESTIVAL_CURRENCY, ID_FESTIVAL_MUL_IMAGE, ID_RES_BUNDLE,
            ID_ROOM_COMP_REWARD_ID, ID_ROOM_COMP_REWARD_NUM, ID_ROOM2_UNLOCK_TYPE, ID_ROOM2_UNLOCK_PARA,
            ID_ROOM2_UNLOCK_LEFT_TIME, ID_NOTIFICATION_NOTICE_CONDITION, ID_FESTIVAL_ROOM_ID_1, ID_FESTIVAL_ROOM_ID_2,
            ID_FESTIVAL_RETURN_ICON, ID_FESTIVAL_RETURN_PRIORITY, ID_FESTIVAL_ROOM_LIMT_FUR_1,
            ID_FESTIVAL_ROOM_LIMT_FUR_IAP_1, ID_FESTIVAL_ROOM_LIMT_FUR_2, ID_FESTIVAL_ROOM_LIMT_FUR_IAP_2,
            ID_M3_ELEMENT_1, ID_M3_ELEMENT_2, ID_M3_ELEMENT_3, ID_M3_ELEMENT_4, ID_M3_ELEMENT_5, ID_M3_ELEMENT_6,
            ID_ICON_MONTHLY, ID_DESC_MONTHLY, ID_OVERTIME_IAP_ID, ID_OVERTIME_DAYS, ID_OVERTIME_CURRENCY_MULTIPLE,
            ID_OVERTIME_IAP_HOURS, ID_OVERTIME_PACK_ICON, ID_PREVIEW_RES);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string PlatformId = cell(ID_PLATFORM_ID);
        std::string Name = cell(ID_NAME);
        std::string Title = cell(ID_TITLE);  // text id
        std::string Desc = cell(ID_DESC);    // text id
        int Level = cell(ID_LEVEL);
        int ShowLevel = cell(ID_SHOW_LEVEL);  // above 0: its dialog opens once, from here on; else once a day
        int IsSpecialLoading = cell(ID_IS_SPECIAL_LOADING);  // 1: its own login screen
        int IsSpecialTarget = cell(ID_IS_SPECIAL_TARGET);    // 1: its own display of level targets
        std::string Platform = cell(ID_PLATFORM);            // "ALL" or "ANDROID"; else not of this build
        int StartYear = cell(ID_START_YEAR);
        int StartMonth = cell(ID_START_MONTH);
        int StartDay = cell(ID_START_DAY);
        int EndYear = cell(ID_END_YEAR);
        int EndMonth = cell(ID_END_MONTH);
        int EndDay = cell(ID_END_DAY);  // no longer a day of the festival
        int PreNoticeHours = cell(ID_PRE_NOTICE_HOURS);
        COLUMN_GROUP(int, GiftId, 3, ID_GIFT_ID_1, 2);  // items; 0: none
        COLUMN_GROUP(int, GiftNum, 3, ID_GIFT_NUM_1, 2);
        std::string FestivalUi = cell(ID_FESTIVAL_UI);         // dialog; empty: none
        std::string FestivalIcon = cell(ID_FESTIVAL_ICON);     // empty: no button
        std::string PreNoticeRes = cell(ID_PRE_NOTICE_RES);    // unused
        std::string PreNoticeDesc = cell(ID_PRE_NOTICE_DESC);  // text id
        std::string PreNoticeIcon = cell(ID_PRE_NOTICE_ICON);  // empty: no button
        int FestivalHouseId = cell(ID_FESTIVAL_HOUSE_ID);
        std::string RoomButtonName = cell(ID_ROOM_BUTTON_NAME);            // text id
        std::string RoomUnlockAnimation = cell(ID_ROOM_UNLOCK_ANIMATION);  // template; "_null": none
        int CurrencyId = cell(ID_CURRENCY_ID);                             // item
        int M3CurMain = cell(ID_M3_CUR_MAIN);                              // 1: drops in levels
        int M3CurMainPct = cell(ID_M3_CUR_MAIN_PCT);                       // percent
        int SalePackageId = cell(ID_SALE_PACKAGE_ID);                      // 0: none
        std::string CharacterTemplateRes = cell(ID_CHARACTER_TEMPLATE_RES);
        int OpenRankPack = cell(ID_OPEN_RANK_PACK);                      // festival_rank_pack; below 1: none
        COLUMN_GROUP(int, CurrencyPckIap, 2, ID_CURRENCY_PCK_IAP_1, 1);  // iap_store, when no rank pack applies
        int JigsawPackageGroupId1 = cell(ID_JIGSAW_PACKAGE_GROUP_ID_1);  // below 1: none
        std::string IapPckIcon = cell(ID_IAP_PCK_ICON);
        int CurrencyPackageId = cell(ID_CURRENCY_PACKAGE_ID);  // iap_store, sold when the festival's house returns
        float DiamondRatio = cell(ID_DIAMOND_RATIO);           // gems for one of its currency when it is over; 0: none
        COLUMN_GROUP(int, FurniturePackageRoom1Id, 2, ID_FURNITURE_PACKAGE_ROOM1_ID_1, 1);  // iap_store
        COLUMN_GROUP(int, FurniturePackageRoom2Id, 2, ID_FURNITURE_PACKAGE_ROOM2_ID_1, 1);  // iap_store
        std::string FurniturePackRoom1Icon = cell(ID_FURNITURE_PACK_ROOM1_ICON);
        std::string FurniturePackRoom2Icon = cell(ID_FURNITURE_PACK_ROOM2_ICON);
        // groups to decorate before the package opens by itself: "7;8"; empty: never
        COLUMN_GROUP(std::string, FurniturePackageRoom1Panel, 2, ID_FURNITURE_PACKAGE_ROOM1_PANEL_1, 1);
        COLUMN_GROUP(std::string, FurniturePackageRoom2Panel, 2, ID_FURNITURE_PACKAGE_ROOM2_PANEL_1, 1);
        int FestivalOverDialog = cell(ID_FESTIVAL_OVER_DIALOG);              // unused
        int NotificationStartId = cell(ID_NOTIFICATION_START_ID);            // notification
        std::string NotificationNoticeId = cell(ID_NOTIFICATION_NOTICE_ID);  // daily reminders: "7;8"
        int NotificationEndId = cell(ID_NOTIFICATION_END_ID);                // notification
        COLUMN_GROUP(int, IapGroupId, 2, ID_IAP_GROUP_ID_1, 1);              // iap_store; 0: none
        std::string IapGroupIcon = cell(ID_IAP_GROUP_ICON);
        int IapGemGiveawayId = cell(ID_IAP_GEM_GIVEAWAY_ID);  // item that comes with bought gems
        int IapGemGiveawayNum = cell(ID_IAP_GEM_GIVEAWAY_NUM);
        int IapGemGiveawayTimes = cell(ID_IAP_GEM_GIVEAWAY_TIMES);  // purchases of one product that earn it
        std::string IapGemGiveawayMark = cell(ID_IAP_GEM_GIVEAWAY_MARK);
        int FurnitureGift = cell(ID_FURNITURE_GIFT);                             // 1: on
        int FurnitureGiftRandomCdTime = cell(ID_FURNITURE_GIFT_RANDOM_CD_TIME);  // days until a gift may come again
        int M3CurWeeklyCh = cell(ID_M3_CUR_WEEKLY_CH);                           // 1: drops in the weekly challenge
        int M3CurWeeklyChPct = cell(ID_M3_CUR_WEEKLY_CH_PCT);                    // percent
        int IapPckRewardMulti = cell(ID_IAP_PCK_REWARD_MULTI);                   // factor on bought packages
        int IapPckRewardTimes = cell(ID_IAP_PCK_REWARD_TIMES);        // purchases of one product that earn it
        std::string IapPckRewardMark = cell(ID_IAP_PCK_REWARD_MARK);  // unused
        int MultipleFestivalCurrencyTime = cell(ID_MULTIPLE_FESTIVAL_CURRENCY_TIME);  // unused
        int FestivalInitialCurNum = cell(ID_FESTIVAL_INITIAL_CUR_NUM);                // currency to start with
        int ExpectFestivalCurrency = cell(ID_EXPECT_FESTIVAL_CURRENCY);               // unused
        int MultipleFestivalCurrency = cell(ID_MULTIPLE_FESTIVAL_CURRENCY);           // unused
        std::string FestivalMulImage = cell(ID_FESTIVAL_MUL_IMAGE);                   // unused
        int ResBundle = cell(ID_RES_BUNDLE);                                          // 1: ships with the game
        int RoomCompRewardId = cell(ID_ROOM_COMP_REWARD_ID);                          // item for a completed room
        int RoomCompRewardNum = cell(ID_ROOM_COMP_REWARD_NUM);
        // 0 at once, 1 the day after the first room, 2 hours after the start
        int Room2UnlockType = cell(ID_ROOM2_UNLOCK_TYPE);
        int Room2UnlockPara = cell(ID_ROOM2_UNLOCK_PARA);  // type 1: hour of the day; 2: hours
        // type 1: seconds before the end at which it opens anyway
        int Room2UnlockLeftTime = cell(ID_ROOM2_UNLOCK_LEFT_TIME);
        int NotificationNoticeCondition = cell(ID_NOTIFICATION_NOTICE_CONDITION);  // 2: no reminders once it runs
        COLUMN_GROUP(int, FestivalRoomId, 2, ID_FESTIVAL_ROOM_ID_1, 1);
        std::string FestivalReturnIcon = cell(ID_FESTIVAL_RETURN_ICON);
        int FestivalReturnPriority = cell(ID_FESTIVAL_RETURN_PRIORITY);  // lowest first; below 0: never returns
        COLUMN_GROUP(int, FestivalRoomLimtFur, 2, ID_FESTIVAL_ROOM_LIMT_FUR_1, 2);         // unused
        COLUMN_GROUP(int, FestivalRoomLimtFurIap, 2, ID_FESTIVAL_ROOM_LIMT_FUR_IAP_1, 2);  // iap_store; below 1: none
        COLUMN_GROUP(std::string, M3Element, 6, ID_M3_ELEMENT_1, 1);         // skins of NORMAL_A to NORMAL_F
        std::string IconMonthly = cell(ID_ICON_MONTHLY);                     // unused
        std::string DescMonthly = cell(ID_DESC_MONTHLY);                     // text id
        int OvertimeIapId = cell(ID_OVERTIME_IAP_ID);                        // iap_store
        int OvertimeDays = cell(ID_OVERTIME_DAYS);                           // from the purchase on
        int OvertimeCurrencyMultiple = cell(ID_OVERTIME_CURRENCY_MULTIPLE);  // factor
        int OvertimeIapHours = cell(ID_OVERTIME_IAP_HOURS);  // on sale after the end; below 1: no overtime
        std::string OvertimePackIcon = cell(ID_OVERTIME_PACK_ICON);
        std::string PreviewRes = cell(ID_PREVIEW_RES);  // dialog; empty: none
    };
    ROWS(int);
};
TABLE(Festival);
