#pragma once
#include "game/tables/Table.h"

// One row per feature that opens at a level.
struct VTableNewFeature : Table {
    COLUMNS("new_feature", ID_ID, ID_NAME, ID_UNLOCK_LEVEL, ID_IS_SHOWED_UI, ID_FEATURE_ICON, ID_FEATURE_TITLE,
            ID_FEATURE_DESC, ID_REQUEST_ROOM_ID, ID_EQUAL_LEVEL);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int UnlockLevel = cell(ID_UNLOCK_LEVEL);
        int IsShowedUi = cell(ID_IS_SHOWED_UI);  // 0: opens silently
        std::string FeatureIcon = cell(ID_FEATURE_ICON);
        std::string FeatureTitle = cell(ID_FEATURE_TITLE);  // text id
        std::string FeatureDesc = cell(ID_FEATURE_DESC);    // text id
        int RequestRoomId = cell(ID_REQUEST_ROOM_ID);       // room to unlock before; 0: none
        int EqualLevel = cell(ID_EQUAL_LEVEL);              // 1: announced only at that very level
    };
    ROWS(std::string);
};
TABLE(NewFeature);
