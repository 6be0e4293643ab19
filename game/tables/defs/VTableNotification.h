/*
 * Maps the "notification" table to typed rows: constructing an Entry reads the number, the name
 * and a separate title and text for iOS and Android, and rows are keyed by int.
 */
#pragma once
#include "game/tables/Table.h"

// One row per local notification.
struct VTableNotification : Table {
    COLUMNS("notification", ID_ID, ID_NAME, ID_TITLE_IOS, ID_TITLE_ANDROID, ID_DESC_IOS, ID_DESC_ANDROID);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string TitleIos = cell(ID_TITLE_IOS);  // unused
        std::string TitleAndroid = cell(ID_TITLE_ANDROID);
        std::string DescIos = cell(ID_DESC_IOS);  // unused
        std::string DescAndroid = cell(ID_DESC_ANDROID);
    };
    ROWS(int);
};
TABLE(Notification);
