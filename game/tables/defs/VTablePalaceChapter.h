/*
 * Maps the "palace_chapter" table to typed rows keyed by int, filled from their cells when an
 * Entry is constructed. A chapter ties other tables together: its sections lead to palace_section,
 * its side lines to palace_extra_line, and the start notice to notification. Side lines,
 * collection rewards and packs are each spread over parallel groups, so the same index has to be
 * used in all groups of a set.
 */
#pragma once
#include "game/tables/Table.h"

// One row per chapter of a palace season. ChapterExtraLine[i] leaves the main line after level SectionLevelIndex[i] of
// the section PalaceSectionId[i].
struct VTablePalaceChapter : Table {
    // The order matters to the groups below, which find their cells by a first column and a step.
    // A column put between ID_CHAPTER_EXTRA_LINE_1 and ID_SECTION_LEVEL_INDEX_5, for example,
    // would shift the later cells of three groups.
    COLUMNS("palace_chapter", ID_ID, ID_NAME, ID_CHAPTER_TITLE, ID_CHAPTER_OTA_PATH, ID_CHAPTER_OTA_BUNDLE,
            ID_CHAPTER_DESC, ID_CHAPTER_START_DIALOG, ID_CHAPTER_END_DIALOG, ID_CHAPTER_PREVIEW_DESC,
            ID_CHAPTER_PREVIEW_DIALOG, ID_CHAPTER_SCENE, ID_SECTION_1, ID_SECTION_2, ID_SECTION_3, ID_SECTION_4,
            ID_SECTION_5, ID_CHAPTER_START_YEAR, ID_CHAPTER_START_MONTH, ID_CHAPTER_START_DAY,
            ID_CHAPTER_PRE_NOTICE_HOURS, ID_CHAPTER_NOTIFICATION_START, ID_CHAPTER_EXTRA_LINE_1, ID_PALACE_SECTION_ID_1,
            ID_SECTION_LEVEL_INDEX_1, ID_CHAPTER_EXTRA_LINE_2, ID_PALACE_SECTION_ID_2, ID_SECTION_LEVEL_INDEX_2,
            ID_CHAPTER_EXTRA_LINE_3, ID_PALACE_SECTION_ID_3, ID_SECTION_LEVEL_INDEX_3, ID_CHAPTER_EXTRA_LINE_4,
            ID_PALACE_SECTION_ID_4, ID_SECTION_LEVEL_INDEX_4, ID_CHAPTER_EXTRA_LINE_5, ID_PALACE_SECTION_ID_5,
            ID_SECTION_LEVEL_INDEX_5, ID_HOUSE_ID, ID_INTO_ROOM_ICON, ID_DIAMOND_RATIO, ID_COLLECTION_NUM_1,
            ID_COLLECTION_REWARD_1, ID_COLLECTION_NUM_2, ID_COLLECTION_REWARD_2, ID_PALACE_PACK_CHEST_1,
            ID_PALACE_PACK_GEM_1, ID_PALACE_PACK_CHEST_2, ID_PALACE_PACK_GEM_2, ID_PALACE_PACK_DIALOG,
            ID_PALACE_PACK_ICON, ID_PALACE_PACK_TIME, ID_CHAPTER_EXPLAIN_PIC);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string ChapterTitle = cell(ID_CHAPTER_TITLE);  // text id
        std::string ChapterOtaPath = cell(ID_CHAPTER_OTA_PATH);
        std::string ChapterOtaBundle = cell(ID_CHAPTER_OTA_BUNDLE);
        std::string ChapterDesc = cell(ID_CHAPTER_DESC);  // text id
        std::string ChapterStartDialog = cell(ID_CHAPTER_START_DIALOG);
        std::string ChapterEndDialog = cell(ID_CHAPTER_END_DIALOG);
        std::string ChapterPreviewDesc = cell(ID_CHAPTER_PREVIEW_DESC);  // text id
        std::string ChapterPreviewDialog = cell(ID_CHAPTER_PREVIEW_DIALOG);
        std::string ChapterScene = cell(ID_CHAPTER_SCENE);  // template of the map
        COLUMN_GROUP(int, Section, 5, ID_SECTION_1, 1);     // palace_section; below 0: none
        // Only the start of a chapter is stored here; the end date is in the row of the season.
        int ChapterStartYear = cell(ID_CHAPTER_START_YEAR);
        int ChapterStartMonth = cell(ID_CHAPTER_START_MONTH);
        int ChapterStartDay = cell(ID_CHAPTER_START_DAY);
        int ChapterPreNoticeHours = cell(ID_CHAPTER_PRE_NOTICE_HOURS);
        int ChapterNotificationStart = cell(ID_CHAPTER_NOTIFICATION_START);    // notification
        // The step is 3 because line, section and level index take turns in the columns: from
        // ID_CHAPTER_EXTRA_LINE_1, three columns on is ID_CHAPTER_EXTRA_LINE_2.
        COLUMN_GROUP(int, ChapterExtraLine, 5, ID_CHAPTER_EXTRA_LINE_1, 3);    // palace_extra_line; below 0: none
        COLUMN_GROUP(int, PalaceSectionId, 5, ID_PALACE_SECTION_ID_1, 3);      // palace_section
        // A value of 3 means the section's third level, ID_SECTION_LEVEL_3 in palace_section, so
        // subtract 1 before using it as an index from 0.
        COLUMN_GROUP(int, SectionLevelIndex, 5, ID_SECTION_LEVEL_INDEX_1, 3);  // from 1
        int HouseId = cell(ID_HOUSE_ID);
        std::string IntoRoomIcon = cell(ID_INTO_ROOM_ICON);
        // A fraction is possible: at 2.5, four missing stars cost 10 gems.
        float DiamondRatio = cell(ID_DIAMOND_RATIO);                  // gems for a missing star when the season is over
        COLUMN_GROUP(int, CollectionNum, 2, ID_COLLECTION_NUM_1, 2);  // items that earn the chest
        COLUMN_GROUP(int, CollectionReward, 2, ID_COLLECTION_REWARD_1, 2);  // chest
        // Chest and gem columns alternate, hence the step of 2 in both groups.
        COLUMN_GROUP(int, PalacePackChest, 2, ID_PALACE_PACK_CHEST_1, 2);
        COLUMN_GROUP(int, PalacePackGem, 2, ID_PALACE_PACK_GEM_1, 2);
        std::string PalacePackDialog = cell(ID_PALACE_PACK_DIALOG);  // unused
        std::string PalacePackIcon = cell(ID_PALACE_PACK_ICON);
        int PalacePackTime = cell(ID_PALACE_PACK_TIME);  // hours
        std::string ChapterExplainPic = cell(ID_CHAPTER_EXPLAIN_PIC);
    };
    ROWS(int);
};
TABLE(PalaceChapter);
