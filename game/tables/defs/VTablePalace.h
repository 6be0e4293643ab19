/*
 * Maps the "palace" table to typed rows, one per season, keyed by int. Constructing an Entry reads
 * its cells into plain members: level limits, dates, downloads and pictures. The row holds numbers
 * that lead to other tables, such as its chapters and notifications, and whoever reads it has to
 * look those up.
 */
#pragma once
#include "game/tables/Table.h"

// One row per season of the palace.
struct VTablePalace : Table {
    COLUMNS("palace", ID_ID, ID_NAME, ID_UNLOCK_LEVEL, ID_PREVIEW_POP_LEVEL, ID_PREVIEW_LEVEL, ID_TITLE, ID_OTA_PATH,
            ID_OTA_BUNDLE, ID_ICON, ID_PREVIEW_DESC, ID_PREVIEW_DIALOG, ID_PREVIEW_ICON, ID_FINISH_COUNT_DOWN,
            ID_START_YEAR, ID_START_MONTH, ID_START_DAY, ID_END_YEAR, ID_END_MONTH, ID_END_DAY, ID_PRE_NOTICE_HOURS,
            ID_PALACE_NEWPLAYER_EVENT_TIMES, ID_CHAPTER_1, ID_CHAPTER_2, ID_CHAPTER_3, ID_CHAPTER_4,
            ID_NOTIFICATION_REMIND, ID_NOTIFICATION_END, ID_COLLECTION_OTA_PATH, ID_COLLECTION_OTA_BUNDLE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int UnlockLevel = cell(ID_UNLOCK_LEVEL);  // below 1: any
        int PreviewPopLevel = cell(ID_PREVIEW_POP_LEVEL);
        int PreviewLevel = cell(ID_PREVIEW_LEVEL);  // below 1: any
        std::string Title = cell(ID_TITLE);         // unused
        std::string OtaPath = cell(ID_OTA_PATH);
        std::string OtaBundle = cell(ID_OTA_BUNDLE);
        std::string Icon = cell(ID_ICON);
        std::string PreviewDesc = cell(ID_PREVIEW_DESC);  // text id
        std::string PreviewDialog = cell(ID_PREVIEW_DIALOG);
        std::string PreviewIcon = cell(ID_PREVIEW_ICON);
        // With 3600, nobody is led in during the last hour of the season, though it has not ended
        // yet.
        int FinishCountDown = cell(ID_FINISH_COUNT_DOWN);  // seconds before the end at which nobody is led in any more
        // Start and end are each split over three columns, and no hour or time zone is stored with
        // them.
        int StartYear = cell(ID_START_YEAR);
        int StartMonth = cell(ID_START_MONTH);
        int StartDay = cell(ID_START_DAY);
        int EndYear = cell(ID_END_YEAR);
        int EndMonth = cell(ID_END_MONTH);
        int EndDay = cell(ID_END_DAY);
        int PreNoticeHours = cell(ID_PRE_NOTICE_HOURS);
        // FinishCountDown is in seconds, so convert before comparing the two: 2 here equals 7200
        // there.
        int PalaceNewplayerEventTimes = cell(ID_PALACE_NEWPLAYER_EVENT_TIMES);  // hours
        COLUMN_GROUP(int, Chapter, 4, ID_CHAPTER_1, 1);                         // palace_chapter
        // Text because it can hold several numbers split by semicolons, while NotificationEnd
        // holds just one.
        std::string NotificationRemind = cell(ID_NOTIFICATION_REMIND);          // notifications: "7;8"
        int NotificationEnd = cell(ID_NOTIFICATION_END);                        // notification
        std::string CollectionOtaPath = cell(ID_COLLECTION_OTA_PATH);
        std::string CollectionOtaBundle = cell(ID_COLLECTION_OTA_BUNDLE);
    };
    ROWS(int);
};
TABLE(Palace);
