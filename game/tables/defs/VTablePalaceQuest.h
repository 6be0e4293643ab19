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
        std::string QuestDesc = cell(ID_QUEST_DESC);  // text id
        std::string QuestGroupType = cell(ID_QUEST_GROUP_TYPE);
        int QuestLevel = cell(ID_QUEST_LEVEL);
        int QuestOrder = cell(ID_QUEST_ORDER);
        std::string QuestType = cell(ID_QUEST_TYPE);
        std::string QuestParam1 = cell(ID_QUEST_PARAM1);
        int Condition = cell(ID_CONDITION);
        int QuestPreset = cell(ID_QUEST_PRESET);
        std::string QuestIcon = cell(ID_QUEST_ICON);
        int RewardChestId = cell(ID_REWARD_CHEST_ID);
    };
    ROWS(int);
};
