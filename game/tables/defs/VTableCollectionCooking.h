#pragma once
#include "game/tables/Table.h"

// One row per juice station.
struct VTableCollectionCooking : Table {
    COLUMNS("collection_cooking", ID_ID, ID_NAME, ID_TYPE, ID_TARGET_1, ID_TARGET_NUM_1, ID_TARGET_ICON_1, ID_TARGET_2,
            ID_TARGET_NUM_2, ID_TARGET_ICON_2, ID_TARGET_3, ID_TARGET_NUM_3, ID_TARGET_ICON_3, ID_ORDER_TARGET_1,
            ID_ORDER_PRICE_1, ID_ORDER_TARGET_2, ID_ORDER_PRICE_2, ID_ORDER_TARGET_3, ID_ORDER_PRICE_3,
            ID_ORDER_TARGET_4, ID_ORDER_PRICE_4, ID_ORDER_TARGET_5, ID_ORDER_PRICE_5, ID_ORDER_TARGET_6,
            ID_ORDER_PRICE_6, ID_ORDER_TARGET_7, ID_ORDER_PRICE_7, ID_ORDER_TARGET_8, ID_ORDER_PRICE_8,
            ID_ORDER_TARGET_9, ID_ORDER_PRICE_9, ID_ORDER_TARGET_10, ID_ORDER_PRICE_10, ID_ORDER_TARGET_11,
            ID_ORDER_PRICE_11, ID_ORDER_TARGET_12, ID_ORDER_PRICE_12, ID_ORDER_TARGET_13, ID_ORDER_PRICE_13,
            ID_ORDER_TARGET_14, ID_ORDER_PRICE_14, ID_ORDER_TARGET_15, ID_ORDER_PRICE_15, ID_ORDER_TARGET_16,
            ID_ORDER_PRICE_16, ID_ORDER_TARGET_17, ID_ORDER_PRICE_17, ID_ORDER_TARGET_18, ID_ORDER_PRICE_18,
            ID_ORDER_TARGET_19, ID_ORDER_PRICE_19, ID_ORDER_TARGET_20, ID_ORDER_PRICE_20, ID_ORDER_TARGET_21,
            ID_ORDER_PRICE_21, ID_ORDER_TARGET_22, ID_ORDER_PRICE_22, ID_ORDER_TARGET_23, ID_ORDER_PRICE_23,
            ID_ORDER_NUM_1, ID_REWARD_1, ID_ORDER_NUM_2, ID_REWARD_2, ID_ORDER_NUM_3, ID_REWARD_3);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Type = cell(ID_TYPE);
        // "red", "green", "blue", "yellow", "white" or "purple"; empty: none
        COLUMN_GROUP(std::string, Target, 3, ID_TARGET_1, 3);
        COLUMN_GROUP(int, TargetNum, 3, ID_TARGET_NUM_1, 3);  // elements that make a unit
        COLUMN_GROUP(std::string, TargetIcon, 3, ID_TARGET_ICON_1, 3);
        // units of each target: "0;2;1"; empty: no order
        COLUMN_GROUP(std::string, OrderTarget, 23, ID_ORDER_TARGET_1, 2);
        COLUMN_GROUP(int, OrderPrice, 23, ID_ORDER_PRICE_1, 2);  // score
        COLUMN_GROUP(int, OrderNum, 3, ID_ORDER_NUM_1, 2);       // score that earns the reward
        COLUMN_GROUP(int, Reward, 3, ID_REWARD_1, 2);            // chest; below 1: none
    };
    ROWS(int);
};
TABLE(CollectionCooking);
