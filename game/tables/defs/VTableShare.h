#pragma once
#include "game/tables/Table.h"

// One row per occasion to share a picture.
struct VTableShare : Table {
    COLUMNS("share", ID_ID, ID_NAME, ID_TYPE, ID_UNLOCK_LEVEL, ID_ORDER, ID_PARAM, ID_TITLE, ID_DESC, ID_RES_BUNDLE,
            ID_IMAGE, ID_LOGO_SIZE_RATIO, ID_LOGO_X, ID_LOGO_Y, ID_FR_RES, ID_FR_RES_SIZE_RATIO, ID_FR_RES_X,
            ID_FR_RES_Y, ID_NEED_HASH, ID_WEIBO_DESC);
    struct Entry : TableRow {
        using TableRow::TableRow;
        std::string Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Type = cell(ID_TYPE);  // unused
        int UnlockLevel = cell(ID_UNLOCK_LEVEL);
        int Order = cell(ID_ORDER);
        int Param = cell(ID_PARAM);           // threshold of the occasion, or the furniture
        std::string Title = cell(ID_TITLE);   // text id
        std::string Desc = cell(ID_DESC);     // text id
        int ResBundle = cell(ID_RES_BUNDLE);  // 0: pictures are downloaded
        std::string Image = cell(ID_IMAGE);   // under bg/
        float LogoSizeRatio = cell(ID_LOGO_SIZE_RATIO);
        int LogoX = cell(ID_LOGO_X);
        int LogoY = cell(ID_LOGO_Y);
        std::string FrRes = cell(ID_FR_RES);                // under fg/; "_null": none
        float FrResSizeRatio = cell(ID_FR_RES_SIZE_RATIO);  // unused
        int FrResX = cell(ID_FR_RES_X);                     // unused
        int FrResY = cell(ID_FR_RES_Y);                     // unused
        int NeedHash = cell(ID_NEED_HASH);                  // unused
        std::string WeiboDesc = cell(ID_WEIBO_DESC);        // text id
    };
    ROWS(std::string);
};
TABLE(Share);
