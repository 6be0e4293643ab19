#pragma once
#include "game/tables/Table.h"

// One row per advert placement. Nothing reads it.
struct VTableAdConfig : Table {
    COLUMNS("ad_config", ID_ID, ID_GROUP_ID, ID_COUNTRY, ID_PLATFORM, ID_CHANNEL, ID_USE_TEMPLATE_RENDER,
            ID_IS_IN_PLACEMENT, ID_PLACEMENT_NAME, ID_PLACEMENT_SLOT_1, ID_PLACEMENT_SLOT_2, ID_AD_TYPE, ID_PARTNER,
            ID_UNIT, ID_IS_INIT_FLOOR, ID_IS_BIDDING, ID_REFERENCE_ECPM, ID_RETRY_COUNT, ID_CACHE_LIMITATION,
            ID_IS_SEQUENTIAL_CACHE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        int GroupId = cell(ID_GROUP_ID);
        std::string Country = cell(ID_COUNTRY);
        std::string Platform = cell(ID_PLATFORM);
        std::string Channel = cell(ID_CHANNEL);
        int UseTemplateRender = cell(ID_USE_TEMPLATE_RENDER);
        int IsInPlacement = cell(ID_IS_IN_PLACEMENT);
        std::string PlacementName = cell(ID_PLACEMENT_NAME);
        COLUMN_GROUP(std::string, PlacementSlot, 2, ID_PLACEMENT_SLOT_1, 1);
        std::string AdType = cell(ID_AD_TYPE);
        std::string Partner = cell(ID_PARTNER);
        std::string Unit = cell(ID_UNIT);
        int IsInitFloor = cell(ID_IS_INIT_FLOOR);
        int IsBidding = cell(ID_IS_BIDDING);
        float ReferenceEcpm = cell(ID_REFERENCE_ECPM);
        int RetryCount = cell(ID_RETRY_COUNT);
        int CacheLimitation = cell(ID_CACHE_LIMITATION);
        int IsSequentialCache = cell(ID_IS_SEQUENTIAL_CACHE);
    };
    ROWS(int);
};
TABLE(AdConfig);
