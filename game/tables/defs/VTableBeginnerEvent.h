#pragma once
#include "game/tables/Table.h"

// One row per event for new players.
struct VTableBeginnerEvent : Table {
    COLUMNS("beginner_event", ID_ID, ID_NAME, ID_TITLE, ID_DESC, ID_ICON, ID_EVENT_PARAM, ID_EVENT_PARAM_2, ID_LEVEL,
            ID_IS_WORK, ID_START_DAY, ID_LAST_TIME, ID_PRE_EVENT, ID_NOTIFICATION_NOTICE_ID);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Title = cell(ID_TITLE);
        std::string Desc = cell(ID_DESC);
        std::string Icon = cell(ID_ICON);
        COLUMN_GROUP(std::string, EventParam, 2, ID_EVENT_PARAM, 1);  // as in event
        int Level = cell(ID_LEVEL);
        int IsWork = cell(ID_IS_WORK);      // 0: off
        int StartDay = cell(ID_START_DAY);  // the first of the player's days on which it may start
        int LastTime = cell(ID_LAST_TIME);  // days
        int PreEvent = cell(ID_PRE_EVENT);  // beginner_event to finish before
        std::string NotificationNoticeId = cell(ID_NOTIFICATION_NOTICE_ID);  // reminders: "7;8"
    };
    ROWS(int);
};
TABLE(BeginnerEvent);
