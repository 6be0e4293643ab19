#pragma once
#include "game/tables/Table.h"

// One row per story.
struct VTableStory : Table {
    COLUMNS("story", ID_ID, ID_NAME, ID_LEVEL, ID_HOUSE_ID, ID_ROOM_ID, ID_FESTIVAL_ID, ID_ORDER, ID_TRIGGER,
            ID_TRIGGER_PARA, ID_TRIGGER_2PARA, ID_REPEL_ID, ID_PRE_STORY_ID, ID_PRE_STORY_OPTION, ID_SKIP_TYPE,
            ID_DIALOG_1, ID_DIALOG_2, ID_DIALOG_3, ID_DIALOG_4, ID_DIALOG_5, ID_DIALOG_6, ID_DIALOG_7, ID_DIALOG_8,
            ID_DIALOG_9, ID_DIALOG_10, ID_DIALOG_11, ID_DIALOG_12, ID_DIALOG_13, ID_DIALOG_14, ID_DIALOG_15,
            ID_DIALOG_16, ID_DIALOG_17, ID_DIALOG_18, ID_DIALOG_19, ID_DIALOG_20, ID_DIALOG_21, ID_DIALOG_22,
            ID_DIALOG_23, ID_DIALOG_24, ID_DIALOG_25, ID_DIALOG_26, ID_NEXT_EVENT_TYPE_1, ID_NEXT_EVENT_PARAM_1,
            ID_NEXT_EVENT_TYPE_2, ID_NEXT_EVENT_PARAM_2, ID_REVIEW_NAME_1, ID_REVIEW_NAME_2, ID_BUNDLE_NAME);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Level = cell(ID_LEVEL);
        int HouseId = cell(ID_HOUSE_ID);                // -1: none
        int RoomId = cell(ID_ROOM_ID);                  // 0: any
        std::string FestivalId = cell(ID_FESTIVAL_ID);  // festival's PlatformId; "_null": none
        int Order = cell(ID_ORDER);
        int Trigger = cell(ID_TRIGGER);  // VStoryTriggerType
        std::string TriggerPara = cell(ID_TRIGGER_PARA);
        std::string Trigger2para = cell(ID_TRIGGER_2PARA);  // for timed events a StoryTiming
        std::string RepelId = cell(ID_REPEL_ID);         // stories that count as passed with it: "a;b"; "_null": none
        std::string PreStoryId = cell(ID_PRE_STORY_ID);  // to pass before; "_null": none
        int PreStoryOption = cell(ID_PRE_STORY_OPTION);  // option to have chosen there; 0: any
        int SkipType = cell(ID_SKIP_TYPE);  // 0: cannot be skipped; 1: also skipped along with a story before it
        COLUMN_GROUP(int, Dialog, 26, ID_DIALOG_1, 1);                 // story_content; 0 ends the list
        COLUMN_GROUP(int, NextEventType, 2, ID_NEXT_EVENT_TYPE_1, 2);  // a StoryEffect::Kind
        // what the effect is about: a story, an item ...
        COLUMN_GROUP(std::string, NextEventParam, 2, ID_NEXT_EVENT_PARAM_1, 2);
        COLUMN_GROUP(std::string, ReviewName, 2, ID_REVIEW_NAME_1, 1);  // text ids; "_null": none
        std::string BundleName = cell(ID_BUNDLE_NAME);                  // "_null": the house's
    };
    ROWS(std::string);
};
TABLE(Story);
