/*
 * Maps the "quest_activity_reward" table to typed rows keyed by int, filled from their cells when
 * an Entry is constructed. Type tells which kind of points a row counts, RequestNum how many it
 * takes, and the two item groups what the chest holds.
 */
#pragma once
#include "game/tables/Table.h"

// One row per chest for quest or achievement points.
struct VTableQuestActivityReward : Table {
    COLUMNS("quest_activity_reward", ID_ID, ID_NAME, ID_TYPE, ID_REQUEST_NUM, ID_RECEIVE_LIMIT,
            ID_REWARD_CHEST_CLAIMED_RES, ID_REWARD_CHEST_OPEN_RES, ID_REWARD_CHEST_CLOSE_RES, ID_REWARD_ITEM_1,
            ID_REWARD_ITEM_NUM_1, ID_REWARD_ITEM_2, ID_REWARD_ITEM_NUM_2, ID_REWARD_ITEM_3, ID_REWARD_ITEM_NUM_3,
            ID_REWARD_ITEM_4, ID_REWARD_ITEM_NUM_4, ID_REWARD_ITEM_5, ID_REWARD_ITEM_NUM_5, ID_REWARD_ITEM_6,
            ID_REWARD_ITEM_NUM_6, ID_VIDEO_DOUBLE_REWARDS);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Type = cell(ID_TYPE);           // "daily", "weekly" or "achievement"
        int RequestNum = cell(ID_REQUEST_NUM);      // points
        // Rows with 1 and 2 exclude each other, so a player gets at most one of such a pair.
        int ReceiveLimit = cell(ID_RECEIVE_LIMIT);  // 0 always, 1 with the pet room, 2 without it
        std::string RewardChestClaimedRes = cell(ID_REWARD_CHEST_CLAIMED_RES);
        std::string RewardChestOpenRes = cell(ID_REWARD_CHEST_OPEN_RES);
        std::string RewardChestCloseRes = cell(ID_REWARD_CHEST_CLOSE_RES);
        COLUMN_GROUP(int, RewardItem, 6, ID_REWARD_ITEM_1, 2);
        // Item and number columns alternate, so both groups step by 2 and share an index. Check
        // the number before using the item at that index.
        COLUMN_GROUP(int, RewardItemNum, 6, ID_REWARD_ITEM_NUM_1, 2);  // below 1: none
        int VideoDoubleRewards = cell(ID_VIDEO_DOUBLE_REWARDS);        // 1: a video doubles it
    };
    ROWS(int);
};
TABLE(QuestActivityReward);
