#pragma once
#include "game/tables/Table.h"

// One row per band of levels for the videos that pay gems.
struct VTableAdsVideoGem : Table {
    COLUMNS("ads_video_gem", ID_ID, ID_NAME, ID_MAX_LV, ID_DAILY_NUM, ID_REWARD_RATIO, ID_REWARD_CONTANT_RATIO,
            ID_WATCH_CD, ID_PUSH_CD);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        std::string Name = cell(ID_NAME);
        int MaxLv = cell(ID_MAX_LV);        // highest level of the band; 0: above all others
        int DailyNum = cell(ID_DAILY_NUM);  // videos a day
        float RewardRatio = cell(ID_REWARD_RATIO);
        std::string RewardContantRatio = cell(ID_REWARD_CONTANT_RATIO);  // factors within a series: "1,1.5,2"
        int WatchCd = cell(ID_WATCH_CD);                                 // seconds between two series
        int PushCd = cell(ID_PUSH_CD);                                   // seconds between two offers
    };
    ROWS(int);
};
TABLE(AdsVideoGem);
