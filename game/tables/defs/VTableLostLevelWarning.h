#pragma once
#include "game/tables/Table.h"

// One row per band of progress on the first day. Index i belongs to day i + 2; a band is "least;limit", -1 for no
// limit.
struct VTableLostLevelWarning : Table {
    COLUMNS("lost_level_warning", ID_ID, ID_NAME, ID_FIRST_DAY_LEVEL, ID_PASS_LEVEL_NORMAL_1, ID_PASS_LEVEL_LOST_1,
            ID_PASS_LEVEL_STANDARD_1, ID_PASS_LEVEL_NORMAL_2, ID_PASS_LEVEL_LOST_2, ID_PASS_LEVEL_STANDARD_2,
            ID_PASS_LEVEL_NORMAL_3, ID_PASS_LEVEL_LOST_3, ID_PASS_LEVEL_STANDARD_3, ID_PASS_LEVEL_NORMAL_4,
            ID_PASS_LEVEL_LOST_4, ID_PASS_LEVEL_STANDARD_4, ID_PASS_LEVEL_NORMAL_5, ID_PASS_LEVEL_LOST_5,
            ID_PASS_LEVEL_STANDARD_5, ID_PASS_LEVEL_NORMAL_6, ID_PASS_LEVEL_LOST_6, ID_PASS_LEVEL_STANDARD_6,
            ID_RELOGIN_REWARD_1, ID_RELOGIN_REWARD_2, ID_NOTIFICATION_ID, ID_LOST_LEVEL_BONUS_LEVEL,
            ID_LOST_LEVEL_BONUS_GEM);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string FirstDayLevel = cell(ID_FIRST_DAY_LEVEL);
        COLUMN_GROUP(std::string, PassLevelNormal, 6, ID_PASS_LEVEL_NORMAL_1, 3);
        COLUMN_GROUP(int, PassLevelLost, 6, ID_PASS_LEVEL_LOST_1, 3);  // tolerated drop in 1/10000
        // levels to compare with when the day before has none
        COLUMN_GROUP(int, PassLevelStandard, 6, ID_PASS_LEVEL_STANDARD_1, 3);
        COLUMN_GROUP(int, ReloginReward, 2, ID_RELOGIN_REWARD_1, 1);
        int NotificationId = cell(ID_NOTIFICATION_ID);
        int LostLevelBonusLevel = cell(ID_LOST_LEVEL_BONUS_LEVEL);  // times that the bonus can be claimed
        int LostLevelBonusGem = cell(ID_LOST_LEVEL_BONUS_GEM);
    };
    ROWS(int);
};
TABLE(LostLevelWarning);
