#pragma once
#include "game/tables/Table.h"

// One row per festival package group: three packages in order.
struct VTableJigsawPackageGroup : Table {
    COLUMNS("jigsaw_package_group", ID_ID, ID_NAME, ID_OTA_BUNDLE, ID_PCK_ICON, ID_PCK_DIALOG, ID_PCK_TITLE,
            ID_PCK_DESC, ID_PCK_ID_1, ID_PCK_UNLOCK_TYPE_1, ID_PCK_UNLOCK_TYPE_PARAM_1, ID_PCK_LOCKED_DESC_1,
            ID_PCK_ID_2, ID_PCK_UNLOCK_TYPE_2, ID_PCK_UNLOCK_TYPE_PARAM_2, ID_PCK_LOCKED_DESC_2, ID_PCK_ID_3,
            ID_PCK_UNLOCK_TYPE_3, ID_PCK_UNLOCK_TYPE_PARAM_3, ID_PCK_LOCKED_DESC_3);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string OtaBundle = cell(ID_OTA_BUNDLE);  // unused
        std::string PckIcon = cell(ID_PCK_ICON);
        std::string PckDialog = cell(ID_PCK_DIALOG);
        std::string PckTitle = cell(ID_PCK_TITLE);                     // unused
        std::string PckDesc = cell(ID_PCK_DESC);                       // unused
        COLUMN_GROUP(int, PckId, 3, ID_PCK_ID_1, 4);                   // jigsaw_package
        COLUMN_GROUP(int, PckUnlockType, 3, ID_PCK_UNLOCK_TYPE_1, 4);  // 0 open, 1 when all of the next column are sold
        COLUMN_GROUP(std::string, PckUnlockTypeParam, 3, ID_PCK_UNLOCK_TYPE_PARAM_1, 4);  // jigsaw_package ids: "1;2"
        COLUMN_GROUP(std::string, PckLockedDesc, 3, ID_PCK_LOCKED_DESC_1, 4);             // text id
    };
    ROWS(int);
};
TABLE(JigsawPackageGroup);
