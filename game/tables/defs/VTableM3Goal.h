/*
 * Gives each level target a resource with its scale and rotation; the enum itself is the key, so
 * Id and ROWS both use VLvTarget rather than int.
 */
#pragma once
#include "game/match3/model/BoardEnums.h"
#include "game/tables/Table.h"

// One row per kind of level target.
struct VTableM3Goal : Table {
    COLUMNS("m3_goal", ID_ID, ID_NAME, ID_RESOURCE, ID_SCALE, ID_ROTATE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        VMatch3::VLvTarget Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        std::string Resource = cell(ID_RESOURCE);
        float Scale = cell(ID_SCALE);
        float Rotate = cell(ID_ROTATE);  // degrees
    };
    ROWS(VMatch3::VLvTarget);
};
TABLE(M3Goal);
