#pragma once
#include "game/tables/Table.h"

// One row per package of a festival's package group.
struct VTableJigsawPackage : Table {
    COLUMNS("jigsaw_package", ID_ID, ID_NAME, ID_IS_IAP, ID_IAP_PARAM, ID_PCK_REWARD, ID_PCK_PIC_RES);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int IsIap = cell(ID_IS_IAP);          // 0: free once unlocked
        int IapParam = cell(ID_IAP_PARAM);    // iap_store
        int PckReward = cell(ID_PCK_REWARD);  // chest
        std::string PckPicRes = cell(ID_PCK_PIC_RES);
    };
    ROWS(int);
};
TABLE(JigsawPackage);
