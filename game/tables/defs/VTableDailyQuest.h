#pragma once
#include "game/tables/Table.h"

// One row per daily quest.
struct VTableDailyQuest : Table {
    COLUMNS("daily_quest", ID_ID, ID_NAME, ID_DESC, ID_ICON, ID_RV_SWITCH, ID_TYPE, ID_PARAM, ID_RELEVANT_DIALOG,
            ID_ORDER, ID_REWARD_ACTIVITY, ID_REWARD_ITEM_1, ID_REWARD_ITEM_NUM_1, ID_SHOW_LEVEL);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Desc = cell(ID_DESC);
        std::string Icon = cell(ID_ICON);
        int RvSwitch = cell(ID_RV_SWITCH);                      // 0 always, 1 only with adverts, 2 only without
        int Type = cell(ID_TYPE);                               // VDailyTaskType
        int Param = cell(ID_PARAM);                             // progress that fulfils it
        std::string RelevantDialog = cell(ID_RELEVANT_DIALOG);  // opened by the go button; empty: no such button
        int Order = cell(ID_ORDER);
        int RewardActivity = cell(ID_REWARD_ACTIVITY);
        int RewardItem1 = cell(ID_REWARD_ITEM_1);
        int RewardItemNum1 = cell(ID_REWARD_ITEM_NUM_1);
        int ShowLevel = cell(ID_SHOW_LEVEL);
    };
    ROWS(int);
};
TABLE(DailyQuest);
