#pragma once
#include "game/tables/Table.h"

// One row per group of stories in the review.
struct VTableStoryReview : Table {
    COLUMNS("story_review", ID_ID, ID_NAME, ID_TYPE, ID_REVIEW_GROUP_ORDER, ID_UNOPEN_CHAPTER, ID_REVIEW_GROUP_NAME,
            ID_REVIEW_GROUP_ICON, ID_REVIEW_GROUP_BACKGROUND, ID_REVIEW_STORY_1, ID_REVIEW_STORY_2, ID_REVIEW_STORY_3,
            ID_REVIEW_STORY_4, ID_REVIEW_STORY_5, ID_REVIEW_STORY_6, ID_REVIEW_STORY_7, ID_REVIEW_STORY_8,
            ID_REVIEW_STORY_9, ID_REVIEW_STORY_10, ID_REVIEW_STORY_11, ID_REVIEW_STORY_12, ID_REVIEW_STORY_13,
            ID_REVIEW_STORY_14, ID_REVIEW_STORY_15, ID_REVIEW_STORY_16, ID_REVIEW_SIDE_STORY_1, ID_REVIEW_SIDE_STORY_2,
            ID_REVIEW_SIDE_STORY_3, ID_REVIEW_SIDE_STORY_4, ID_REVIEW_SIDE_STORY_5, ID_REVIEW_SIDE_STORY_6);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Type = cell(ID_TYPE);  // unused
        int ReviewGroupOrder = cell(ID_REVIEW_GROUP_ORDER);
        int UnopenChapter = cell(ID_UNOPEN_CHAPTER);               // 0: only announced
        std::string ReviewGroupName = cell(ID_REVIEW_GROUP_NAME);  // text id
        std::string ReviewGroupIcon = cell(ID_REVIEW_GROUP_ICON);
        std::string ReviewGroupBackground = cell(ID_REVIEW_GROUP_BACKGROUND);
        COLUMN_GROUP(std::string, ReviewStory, 16, ID_REVIEW_STORY_1, 1);          // stories
        COLUMN_GROUP(std::string, ReviewSideStory, 6, ID_REVIEW_SIDE_STORY_1, 1);  // stories
    };
    ROWS(int);
};
TABLE(StoryReview);
