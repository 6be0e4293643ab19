#pragma once
#include "game/tables/Table.h"

// One row per reason for asking to allow notifications, by the reason's number.
struct VTableNotificationAccess : Table {
    COLUMNS("notification_access", ID_ID, ID_NAME, ID_CONDITION, ID_TYPE, ID_ICON, ID_DESC);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Condition = cell(ID_CONDITION);  // unused
        int Type = cell(ID_TYPE);                    // unused
        std::string Icon = cell(ID_ICON);            // under Icon/notification/; "null": none
        std::string Desc = cell(ID_DESC);            // text id
    };
    ROWS(int);
};
TABLE(NotificationAccess);
