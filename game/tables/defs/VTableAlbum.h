#pragma once
#include "game/tables/Table.h"

// One row per photo album.
struct VTableAlbum : Table {
    COLUMNS("album", ID_ID, ID_NAME, ID_TYPE, ID_ORDER, ID_ALBUM_TITLE, ID_ICON_RESOURCE, ID_FESTIVAL_ID, ID_PHOTO_ID_1,
            ID_PHOTO_ID_2, ID_PHOTO_ID_3, ID_PHOTO_ID_4, ID_REWARD_CHEST_ID, ID_PALACE_CHAPTER_ID);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Type = cell(ID_TYPE);  // "main", "side", "festival" or "palace"
        int Order = cell(ID_ORDER);
        std::string AlbumTitle = cell(ID_ALBUM_TITLE);  // text id
        std::string IconResource = cell(ID_ICON_RESOURCE);
        std::string FestivalId = cell(ID_FESTIVAL_ID);            // festival's PlatformId
        COLUMN_GROUP(std::string, PhotoId, 4, ID_PHOTO_ID_1, 1);  // photo ids, parted by ";"
        int RewardChestId = cell(ID_REWARD_CHEST_ID);
        std::string PalaceChapterId = cell(ID_PALACE_CHAPTER_ID);  // palace_chapter
    };
    ROWS(int);
};
TABLE(Album);
