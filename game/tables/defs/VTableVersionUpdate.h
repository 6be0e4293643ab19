#pragma once
#include "game/tables/Table.h"

// One row per notice of an update; newer ones have higher ids.
struct VTableVersionUpdate : Table {
    COLUMNS("version_update", ID_ID, ID_NAME, ID_SHOW_UPDATE, ID_UPDATE_RES, ID_UPDATE_TITLE, ID_UPDATE_DESC,
            ID_GIVEAWAY_ID, ID_GIVEAWAY_NUM);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int ShowUpdate = cell(ID_SHOW_UPDATE);            // 1: shown
        std::string UpdateRes = cell(ID_UPDATE_RES);      // picture; "_null": none
        std::string UpdateTitle = cell(ID_UPDATE_TITLE);  // text id
        std::string UpdateDesc = cell(ID_UPDATE_DESC);    // text id
        int GiveawayId = cell(ID_GIVEAWAY_ID);            // item; 0: none
        int GiveawayNum = cell(ID_GIVEAWAY_NUM);
    };
    ROWS(int);
};
TABLE(VersionUpdate);
