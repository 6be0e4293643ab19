#pragma once
#include "game/tables/Table.h"

// One row per kind of rewarded video.
struct VTableAdsVideo : Table {
    COLUMNS("ads_video", ID_ID, ID_NAME, ID_UNLOCK_LEVEL, ID_MAX_TIMES, ID_MAX_TIMES_PAID_SPECIAL,
            ID_MAX_TIMES_PAID_LESS, ID_MAX_TIMES_PAID_MORE, ID_UI_ICON_1, ID_UI_ICON_2, ID_UI_BUTTON_STRING,
            ID_REWARD_PARAM_1, ID_REWARD_PARAM_2, ID_REWARD_PARAM_3, ID_REWARD_PARAM_4, ID_REWARD_PARAM_5,
            ID_PAY_PLAYER_OPEN, ID_UNLOCK_TIME_UNPAID, ID_UNLOCK_TIME_PAID, ID_UNLOCK_DAY_UNPAID, ID_UNLOCK_DAY_PAID,
            ID_IDFA_REQUEST_REMAIN_RV);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int UnlockLevel = cell(ID_UNLOCK_LEVEL);
        int MaxTimes = cell(ID_MAX_TIMES);                          // videos a day for who never paid
        int MaxTimesPaidSpecial = cell(ID_MAX_TIMES_PAID_SPECIAL);  // videos a day for who paid only special products
        int MaxTimesPaidLess = cell(ID_MAX_TIMES_PAID_LESS);        // videos a day for who paid less than PettyPaid
        int MaxTimesPaidMore = cell(ID_MAX_TIMES_PAID_MORE);        // videos a day for all others
        COLUMN_GROUP(std::string, UiIcon, 2, ID_UI_ICON_1, 1);
        std::string UiButtonString = cell(ID_UI_BUTTON_STRING);     // text id
        COLUMN_GROUP(int, RewardParam, 5, ID_REWARD_PARAM_1, 1);    // "gem": 0 is the base number of gems
        int PayPlayerOpen = cell(ID_PAY_PLAYER_OPEN);               // 1: also for who paid
        int UnlockTimeUnpaid = cell(ID_UNLOCK_TIME_UNPAID);         // seconds since the first login
        int UnlockTimePaid = cell(ID_UNLOCK_TIME_PAID);             // seconds since the first login
        int UnlockDayUnpaid = cell(ID_UNLOCK_DAY_UNPAID);           // days with a login
        int UnlockDayPaid = cell(ID_UNLOCK_DAY_PAID);               // days with a login
        int IdfaRequestRemainRv = cell(ID_IDFA_REQUEST_REMAIN_RV);  // views left when tracking is asked for; -1: never
    };
    ROWS(std::string);
};
TABLE(AdsVideo);
