#pragma once
#include "game/tables/Table.h"

// One row per quest of the jigsaw event.
struct VTablePalaceQuest : Table {
    COLUMNS("palace_quest", ID_ID, ID_NAME, ID_QUEST_DESC, ID_QUEST_GROUP_TYPE, ID_QUEST_LEVEL, ID_QUEST_ORDER,
            ID_QUEST_TYPE, ID_QUEST_PARAM1, ID_CONDITION, ID_QUEST_PRESET, ID_QUEST_ICON, ID_REWARD_CHEST_ID);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string QuestDesc = cell(ID_QUEST_DESC);             // text id
        std::string QuestGroupType = cell(ID_QUEST_GROUP_TYPE);  // a jigsaw_puzzle's QuestGroup
        int QuestLevel = cell(ID_QUEST_LEVEL);                   // 1 easy, 2 normal, 3 hard
        int QuestOrder = cell(ID_QUEST_ORDER);
        // "level_challenge", "level_pass", "booster_use", "booster_combo" or "element_remove"
        std::string QuestType = cell(ID_QUEST_TYPE);
        std::string QuestParam1 = cell(ID_QUEST_PARAM1);  // what is counted: "level", "bomb", "bomb_bomb", "red" ...
        int Condition = cell(ID_CONDITION);               // how many
        int QuestPreset = cell(ID_QUEST_PRESET);          // draw in which it surely comes
        std::string QuestIcon = cell(ID_QUEST_ICON);
        int RewardChestId = cell(ID_REWARD_CHEST_ID);
    };
    ROWS(int);
};
TABLE(PalaceQuest);
