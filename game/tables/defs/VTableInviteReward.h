#pragma once
#include "game/tables/Table.h"

// One row per invitation event.
struct VTableInviteReward : Table {
    COLUMNS("invite_reward", ID_ID, ID_NAME, ID_DAY_NEW, ID_DAY_OLD, ID_LEAST_DAY_NEW, ID_LEAST_DAY_OLD,
            ID_ACTIVITY_TYPE, ID_OPEN_DIALOG, ID_INVITE_SUCCESS_MAX_TIME, ID_BE_INVITED_GEM_NUM, ID_INVITE_GEM_NUM,
            ID_INVITER_TASK, ID_NEW_PLAYER_TASK, ID_BACK_PLAYER_TASK, ID_TASK_NEW_TYPE_1, ID_TASK_NEW_POINT_1,
            ID_TASK_NEW_TYPE_2, ID_TASK_NEW_POINT_2, ID_TASK_OLD_TYPE_1, ID_TASK_OLD_POINT_1, ID_TASK_OLD_TYPE_2,
            ID_TASK_OLD_POINT_2, ID_REWARD_POINT_NUM_1, ID_REWARD_1, ID_REWARD_POINT_NUM_2, ID_REWARD_2,
            ID_REWARD_POINT_NUM_3, ID_REWARD_3, ID_REWARD_POINT_NUM_4, ID_REWARD_4, ID_REWARD_POINT_NUM_5, ID_REWARD_5);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int DayNew = cell(ID_DAY_NEW);              // days for the quests of new players
        int DayOld = cell(ID_DAY_OLD);              // days for the quests of returned players
        int LeastDayNew = cell(ID_LEAST_DAY_NEW);   // days that must be left for a new player
        int LeastDayOld = cell(ID_LEAST_DAY_OLD);   // days that must be left for a returned player
        int ActivityType = cell(ID_ACTIVITY_TYPE);  // VInviteNewerHelper::ScoreMode or TaskMode
        std::string OpenDialog = cell(ID_OPEN_DIALOG);
        int InviteSuccessMaxTime = cell(ID_INVITE_SUCCESS_MAX_TIME);  // unused
        int BeInvitedGemNum = cell(ID_BE_INVITED_GEM_NUM);
        int InviteGemNum = cell(ID_INVITE_GEM_NUM);                  // unused
        int InviterTask = cell(ID_INVITER_TASK);                     // PlayerType in invite_task
        int NewPlayerTask = cell(ID_NEW_PLAYER_TASK);                // PlayerType in invite_task
        int BackPlayerTask = cell(ID_BACK_PLAYER_TASK);              // PlayerType in invite_task
        COLUMN_GROUP(int, TaskNewType, 2, ID_TASK_NEW_TYPE_1, 2);    // unused
        COLUMN_GROUP(int, TaskNewPoint, 2, ID_TASK_NEW_POINT_1, 2);  // for the invitation, then for the first room
        COLUMN_GROUP(int, TaskOldType, 2, ID_TASK_OLD_TYPE_1, 2);    // unused
        COLUMN_GROUP(int, TaskOldPoint, 2, ID_TASK_OLD_POINT_1, 2);  // for the invitation, then for the login
        COLUMN_GROUP(int, RewardPointNum, 5, ID_REWARD_POINT_NUM_1, 2);
        COLUMN_GROUP(int, Reward, 5, ID_REWARD_1, 2);  // chest
    };
    ROWS(int);
};
TABLE(InviteReward);
