#pragma once
#include "game/tables/Table.h"

// One row per achievement, or per stage of one.
struct VTableAchievement : Table {
    COLUMNS("achievement", ID_ID, ID_NAME, ID_IS_HIDE, ID_ICON, ID_TITLE, ID_DESC, ID_PIC, ID_TYPE, ID_PIECE_AMOUNT,
            ID_TYPE_CONSTANT, ID_TYPE_PARAM, ID_PARAM, ID_ORDER, ID_REWARD_ACHIEVEMENT, ID_REWARD_CHEST);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int IsHide = cell(ID_IS_HIDE);  // 1: hidden until it is accomplished
        std::string Icon = cell(ID_ICON);
        std::string Title = cell(ID_TITLE);
        std::string Desc = cell(ID_DESC);
        std::string Pic = cell(ID_PIC);  // until it is accomplished, the picture of this name with "_lock" appended
        int Type = cell(ID_TYPE);        // VAchievement::EAchievementType
        int PieceAmount = cell(ID_PIECE_AMOUNT);  // pieces of the picture
        // 0: stands alone; else a stage of the chain with this number and Type
        int TypeConstant = cell(ID_TYPE_CONSTANT);
        int TypeParam = cell(ID_TYPE_PARAM);
        int Param = cell(ID_PARAM);  // progress that accomplishes it; the order of the stages
        int Order = cell(ID_ORDER);  // the same for all stages of a chain
        int RewardAchievement = cell(ID_REWARD_ACHIEVEMENT);
        int RewardChest = cell(ID_REWARD_CHEST);
    };
    ROWS(int);
};
TABLE(Achievement);
