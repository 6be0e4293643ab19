#pragma once
#include "game/tables/Table.h"

// One row per mail of the story.
struct VTableStoryMail : Table {
    COLUMNS("story_mail", ID_ID, ID_NAME, ID_LEVEL, ID_PIC_RES, ID_REWARD_ITEM, ID_REWARD_ITEM_NUM, ID_CONTENT_1,
            ID_CONTENT_2, ID_CONTENT_3, ID_CONTENT_4);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Level = cell(ID_LEVEL);
        std::string PicRes = cell(ID_PIC_RES);  // under Icon/story_mail/
        int RewardItem = cell(ID_REWARD_ITEM);
        int RewardItemNum = cell(ID_REWARD_ITEM_NUM);
        COLUMN_GROUP(std::string, Content, 4, ID_CONTENT_1, 1);  // text ids; "_null": none
    };
    ROWS(std::string);
};
TABLE(StoryMail);
