#pragma once
#include "game/tables/Table.h"

// One row per run of extra levels.
struct VTableExtraLevel : Table {
    COLUMNS("extra_level", ID_ID, ID_NAME, ID_CHEST_LEVEL_1, ID_CHEST_ID_1, ID_CHEST_LEVEL_2, ID_CHEST_ID_2,
            ID_CHEST_LEVEL_3, ID_CHEST_ID_3, ID_MAX_ENERGY, ID_ENERGY_RECOVER_CD, ID_ENTER_M3_ENERGY,
            ID_SUCCESS_M3_ENERGY, ID_REFILL_ENERGY_PRICE, ID_M3_ID_1, ID_M3_ID_2, ID_M3_ID_3, ID_M3_ID_4, ID_M3_ID_5,
            ID_M3_ID_6, ID_M3_ID_7, ID_M3_ID_8, ID_ITEM_ENERGY_ID, ID_PREVIEW_RES);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        COLUMN_GROUP(int, ChestLevel, 3, ID_CHEST_LEVEL_1, 2);  // levels to pass
        COLUMN_GROUP(int, ChestId, 3, ID_CHEST_ID_1, 2);
        int MaxEnergy = cell(ID_MAX_ENERGY);
        int EnergyRecoverCd = cell(ID_ENERGY_RECOVER_CD);      // seconds until it is full again
        int EnterM3Energy = cell(ID_ENTER_M3_ENERGY);          // taken at the start
        int SuccessM3Energy = cell(ID_SUCCESS_M3_ENERGY);      // given back when won
        int RefillEnergyPrice = cell(ID_REFILL_ENERGY_PRICE);  // gems
        COLUMN_GROUP(int, M3Id, 8, ID_M3_ID_1, 1);             // extra_level_m3
        int ItemEnergyId = cell(ID_ITEM_ENERGY_ID);
        std::string PreviewRes = cell(ID_PREVIEW_RES);  // picture; "_null": none
    };
    ROWS(int);
};
TABLE(ExtraLevel);
