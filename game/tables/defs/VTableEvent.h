#pragma once
#include "game/tables/Table.h"

// One row per timed event. What the dates mean depends on the event type.
struct VTableEvent : Table {
    COLUMNS("event", ID_ID, ID_NAME, ID_TITLE, ID_DESC, ID_ORDER, ID_ICON, ID_ICON_PRE_NOTICE, ID_LEVEL, ID_SHOW_LEVEL,
            ID_BEGINNER_COEXIST, ID_ROOM_ID, ID_EVENT_PARAM, ID_EVENT_PARAM2, ID_IS_WORK, ID_EVENT_TYPE, ID_START_YEAR,
            ID_START_MONTH, ID_START_DAY, ID_END_YEAR, ID_END_MONTH, ID_END_DAY, ID_PRE_NOTICE_HOURS,
            ID_BANNER_PRE_NOTICE, ID_DESC_PRE_NOTICE, ID_OTA_BUNDLE, ID_EVENT_MIN_TIME, ID_NOTIFICATION_START_ID,
            ID_NOTIFICATION_NOTICE_ID, ID_NOTIFICATION_END_ID, ID_NOTIFICATION_NOTICE_CONDITION, ID_GET_PET_COIN,
            ID_CONFLICT_EVENT_PARAM, ID_CHECK_REPLACE_EVENT_PARAM);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Title = cell(ID_TITLE);  // text id
        std::string Desc = cell(ID_DESC);    // text id
        int Order = cell(ID_ORDER);          // the bundle of the lowest is loaded first
        std::string Icon = cell(ID_ICON);
        std::string IconPreNotice = cell(ID_ICON_PRE_NOTICE);
        int Level = cell(ID_LEVEL);  // below 1: any
        int ShowLevel = cell(ID_SHOW_LEVEL);
        int BeginnerCoexist = cell(ID_BEGINNER_COEXIST);  // 1: also beside the beginner events
        int RoomId = cell(ID_ROOM_ID);                    // to unlock before; below 1: none
        // VGameTableTools::EVENT_TYPE_..., then its parameter: most often the id in the feature's own table
        COLUMN_GROUP(std::string, EventParam, 2, ID_EVENT_PARAM, 1);
        int IsWork = cell(ID_IS_WORK);  // 0: off
        // VActivityType: 0 the server's calendar, 1 once, 2 weekly, 3 monthly, 4 yearly
        int EventType = cell(ID_EVENT_TYPE);
        int StartYear = cell(ID_START_YEAR);
        int StartMonth = cell(ID_START_MONTH);
        int StartDay = cell(ID_START_DAY);  // weekly: 1 Monday to 7 Sunday
        int EndYear = cell(ID_END_YEAR);
        int EndMonth = cell(ID_END_MONTH);
        int EndDay = cell(ID_END_DAY);
        int PreNoticeHours = cell(ID_PRE_NOTICE_HOURS);  // 0: none
        std::string BannerPreNotice = cell(ID_BANNER_PRE_NOTICE);
        std::string DescPreNotice = cell(ID_DESC_PRE_NOTICE);  // text id
        std::string OtaBundle = cell(ID_OTA_BUNDLE);
        int EventMinTime = cell(ID_EVENT_MIN_TIME);                          // seconds that must be left to open it
        int NotificationStartId = cell(ID_NOTIFICATION_START_ID);            // notification
        std::string NotificationNoticeId = cell(ID_NOTIFICATION_NOTICE_ID);  // reminders: "7;8"
        int NotificationEndId = cell(ID_NOTIFICATION_END_ID);                // notification
        int NotificationNoticeCondition = cell(ID_NOTIFICATION_NOTICE_CONDITION);  // 2: no reminders once it runs
        int GetPetCoin = cell(ID_GET_PET_COIN);                          // 1: listed where pet coins are earned
        std::string ConflictEventParam = cell(ID_CONFLICT_EVENT_PARAM);  // event type that keeps it closed; empty: none
        // event type that it stands in for; empty: none
        std::string CheckReplaceEventParam = cell(ID_CHECK_REPLACE_EVENT_PARAM);
    };
    ROWS(int);
};
TABLE(Event);
