#pragma once
#include "game/tables/Table.h"

// One row per piece of furniture.
struct VTableFurniture : Table {
    COLUMNS("furniture", ID_ID, ID_NAME, ID_ANI_MARK, ID_SPECIAL_GET_TYPE, ID_SPECIAL_GET_TYPE_PARAM, ID_TITLE, ID_ICON,
            ID_ART_RES, ID_ART_RES_ADDONS_1, ID_ART_RES_ADDONS_2, ID_ART_RES_ADDONS_3, ID_ART_RES_ADDONS_4,
            ID_ART_RES_ADDONS_5, ID_IS_PALACE, ID_REWARD, ID_MUSIC_BG_ID, ID_IS_EARLY_SHOW);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int AniMark = cell(ID_ANI_MARK);                            // 1: animated
        std::string SpecialGetType = cell(ID_SPECIAL_GET_TYPE);     // unused
        int SpecialGetTypeParam = cell(ID_SPECIAL_GET_TYPE_PARAM);  // unused
        std::string Title = cell(ID_TITLE);                         // text id
        std::string Icon = cell(ID_ICON);
        std::string ArtRes = cell(ID_ART_RES);
        COLUMN_GROUP(std::string, ArtResAddons, 5, ID_ART_RES_ADDONS_1, 1);
        int IsPalace = cell(ID_IS_PALACE);         // 1: Reward is given when it is first chosen
        int Reward = cell(ID_REWARD);              // chest
        int MusicBgId = cell(ID_MUSIC_BG_ID);      // audio that the room plays with it; 0: none
        int IsEarlyShow = cell(ID_IS_EARLY_SHOW);  // 1: shown before the room allows it
    };
    ROWS(int);
};
TABLE(Furniture);
