#pragma once
#include "game/tables/Table.h"

// One row per brand logo.
struct VTableBrandLogoAvatar : Table {
    COLUMNS("brand_logo_avatar", ID_ID, ID_NAME, ID_ORDER, ID_ICON);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int Order = cell(ID_ORDER);
        std::string Icon = cell(ID_ICON);
    };
    ROWS(int);
};
TABLE(BrandLogoAvatar);
