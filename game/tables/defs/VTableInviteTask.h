#pragma once
#include "game/tables/Table.h"

// One row per quest of the invitation event.
struct VTableInviteTask : Table {
    COLUMNS("invite_task", ID_ID, ID_NAME, ID_DESC, ID_ORDER, ID_PLAYER_TYPE, ID_TASK_TYPE, ID_PARAM, ID_REWARD,
            ID_RELEVANT_DIALOG, ID_DAILY_REFRESH, ID_DAILY_MAX_TIME, ID_TOTAL_MAX_TIME);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Desc = cell(ID_DESC);  // text id
        int Order = cell(ID_ORDER);
        int PlayerType = cell(ID_PLAYER_TYPE);
        std::string TaskType = cell(ID_TASK_TYPE);
        int Param = cell(ID_PARAM);                             // actions that fulfil it
        int Reward = cell(ID_REWARD);                           // chest
        std::string RelevantDialog = cell(ID_RELEVANT_DIALOG);  // empty: no go button; TaskType says where that leads
        int DailyRefresh = cell(ID_DAILY_REFRESH);              // 1: starts anew every day
        int DailyMaxTime = cell(ID_DAILY_MAX_TIME);             // below 1: any number
        int TotalMaxTime = cell(ID_TOTAL_MAX_TIME);             // below 1: any number
    };
    ROWS(int);
};
TABLE(InviteTask);
