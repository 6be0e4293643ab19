#pragma once
#include "game/tables/Table.h"

// One row per wheel: a main reward and five others.
struct VTableLuckyWheel : Table {
    COLUMNS("lucky_wheel", ID_ID, ID_NAME, ID_TITLE, ID_WHEEL_RESOURCE, ID_TYPE, ID_FREE_TIMES, ID_FREE_TIMES_RESET,
            ID_FREE_TIMES_CD, ID_FREE_TIMES_TYPE, ID_PRICE_GEM, ID_RV_ADS_CD_WHEEL, ID_RV_ADS_CD_COMMON,
            ID_MAIN_REWARD_MIN, ID_MAIN_REWARD_MAX, ID_MAIN_REWARD, ID_MAIN_REWARD_NUM, ID_MAIN_REWARD_WEIGHT,
            ID_MAIN_REWARD_COLLECT, ID_REWARD_1, ID_REWARD_NUM_1, ID_REWARD_WEIGHT_1, ID_REWARD_ICON_COLLECT_1,
            ID_REWARD_2, ID_REWARD_NUM_2, ID_REWARD_WEIGHT_2, ID_REWARD_ICON_COLLECT_2, ID_REWARD_3, ID_REWARD_NUM_3,
            ID_REWARD_WEIGHT_3, ID_REWARD_ICON_COLLECT_3, ID_REWARD_4, ID_REWARD_NUM_4, ID_REWARD_WEIGHT_4,
            ID_REWARD_ICON_COLLECT_4, ID_REWARD_5, ID_REWARD_NUM_5, ID_REWARD_WEIGHT_5, ID_REWARD_ICON_COLLECT_5,
            ID_GIFT_WHEEL_PURCHASE, ID_REPLACE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Title = cell(ID_TITLE);                   // unused
        std::string WheelResource = cell(ID_WHEEL_RESOURCE);  // unused
        std::string Type = cell(ID_TYPE);                     // wheels of one type share the pause after adverts
        int FreeTimes = cell(ID_FREE_TIMES);                  // spins
        int FreeTimesReset = cell(ID_FREE_TIMES_RESET);       // 0 never, 1 every day
        int FreeTimesCd = cell(ID_FREE_TIMES_CD);             // seconds
        int FreeTimesType = cell(ID_FREE_TIMES_TYPE);         // 0: counted by each feature; else by wheel
        int PriceGem = cell(ID_PRICE_GEM);                    // unused
        int RvAdsCdWheel = cell(ID_RV_ADS_CD_WHEEL);          // seconds without a video after the main reward
        int RvAdsCdCommon = cell(ID_RV_ADS_CD_COMMON);        // seconds without a video after any other reward
        int MainRewardMin = cell(ID_MAIN_REWARD_MIN);         // rewards claimed before it can come
        int MainRewardMax = cell(ID_MAIN_REWARD_MAX);         // spin on which it surely comes; below 1: none
        int MainReward = cell(ID_MAIN_REWARD);                // item
        int MainRewardNum = cell(ID_MAIN_REWARD_NUM);
        int MainRewardWeight = cell(ID_MAIN_REWARD_WEIGHT);
        std::string MainRewardCollect = cell(ID_MAIN_REWARD_COLLECT);  // picture once claimed
        COLUMN_GROUP(int, Reward, 5, ID_REWARD_1, 4);                  // item
        COLUMN_GROUP(int, RewardNum, 5, ID_REWARD_NUM_1, 4);
        COLUMN_GROUP(int, RewardWeight, 5, ID_REWARD_WEIGHT_1, 4);
        COLUMN_GROUP(std::string, RewardIconCollect, 5, ID_REWARD_ICON_COLLECT_1, 4);  // pictures once claimed
        int GiftWheelPurchase = cell(ID_GIFT_WHEEL_PURCHASE);                          // yuan that earn a spin; 0: none
        int Replace = cell(ID_REPLACE);                                                // 1: claimed rewards stay
    };
    ROWS(int);
};
TABLE(LuckyWheel);
