/*
 * Describes the columns of the house_return table and reads one row of it into typed fields. An
 * Entry fills itself while it is constructed: the inherited TableRow constructor runs first, then
 * each initialiser fetches its cell.
 */
#pragma once
#include "game/tables/Table.h"

// One row per event that reopens a festival's house.
struct VTableHouseReturn : Table {
    COLUMNS("house_return", ID_ID, ID_NAME, ID_PRE_ROOM, ID_END_NOTICE, ID_CURRENCY_PCK_IAP_ID,
            ID_FURNITURE_PCK_ROOM1_ONE_IAP_ID, ID_FURNITURE_PCK_ROOM1_PART_IAP_ID, ID_FURNITURE_PCK_ROOM1_ALL_IAP_ID,
            ID_FURNITURE_PCK_ROOM2_ONE_IAP_ID, ID_FURNITURE_PCK_ROOM2_PART_IAP_ID, ID_FURNITURE_PCK_ROOM2_ALL_IAP_ID,
            ID_POP_DELAY_TIME);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int PreRoom = cell(ID_PRE_ROOM);      // room to decorate before; below 1: none
        int EndNotice = cell(ID_END_NOTICE);  // seconds before the end at which it is announced
        int CurrencyPckIapId = cell(ID_CURRENCY_PCK_IAP_ID);
        // Two rooms with three products each, held in separate fields instead of a COLUMN_GROUP,
        // so code that chooses by room must name the field.
        int FurniturePckRoom1OneIapId = cell(ID_FURNITURE_PCK_ROOM1_ONE_IAP_ID);
        int FurniturePckRoom1PartIapId = cell(ID_FURNITURE_PCK_ROOM1_PART_IAP_ID);
        int FurniturePckRoom1AllIapId = cell(ID_FURNITURE_PCK_ROOM1_ALL_IAP_ID);
        int FurniturePckRoom2OneIapId = cell(ID_FURNITURE_PCK_ROOM2_ONE_IAP_ID);
        int FurniturePckRoom2PartIapId = cell(ID_FURNITURE_PCK_ROOM2_PART_IAP_ID);
        int FurniturePckRoom2AllIapId = cell(ID_FURNITURE_PCK_ROOM2_ALL_IAP_ID);
        // Unlike EndNotice, which counts seconds: 60 here lasts as long as 3600 there.
        int PopDelayTime = cell(ID_POP_DELAY_TIME);  // minutes
    };
    ROWS(int);
};
TABLE(HouseReturn);
