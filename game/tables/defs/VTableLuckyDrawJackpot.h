#pragma once
#include "game/tables/Table.h"

// One row per reward of a jackpot.
struct VTableLuckyDrawJackpot : Table {
    COLUMNS("lucky_draw_jackpot", ID_ID, ID_NAME, ID_JACKPOT_TYPE, ID_IS_SPECIAL, ID_IS_ONLY, ID_REWARD_ID,
            ID_REWARD_ORDER, ID_REWARD_ENTER_LIMIT, ID_REWARD_WEIGHT, ID_FIRST_REWARD, ID_REWARD_PUBLIC_WEIGHT);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string JackpotType = cell(ID_JACKPOT_TYPE);
        int IsSpecial = cell(ID_IS_SPECIAL);  // 1: special
        int IsOnly = cell(ID_IS_ONLY);        // 1: comes once
        int RewardId = cell(ID_REWARD_ID);    // chest
        int RewardOrder = cell(ID_REWARD_ORDER);
        int RewardEnterLimit = cell(ID_REWARD_ENTER_LIMIT);  // draws before a special one can come
        int RewardWeight = cell(ID_REWARD_WEIGHT);
        int FirstReward = cell(ID_FIRST_REWARD);                 // 1: can come first
        int RewardPublicWeight = cell(ID_REWARD_PUBLIC_WEIGHT);  // unused: players are told what the draws give
    };
    ROWS(int);
};
TABLE(LuckyDrawJackpot);
