#pragma once
#include "game/tables/Table.h"

// The game's switches: row 1. Each test group can have its own. 1 is on, unless said otherwise.
struct VTableFeature : Table {
    COLUMNS("feature", ID_ID, ID_IS_TOURNAMENT, ID_IS_EVENT_LINE, ID_IS_WEEKEND_REWARD, ID_DEFAULT_EVENT_ID_1,
            ID_DEFAULT_EVENT_ID_2, ID_IS_PLAYER_BACK, ID_IS_LOGIN_PET, ID_IS_LOST_LEVEL_WARNING,
            ID_IS_BOOSTER_PACKAGE_OPEN, ID_IS_BATTLE_PASS_OPEN, ID_USE_DESCENDING, ID_IS_FREE_BOOSTER_OPEN,
            ID_BEGINNER_EVENT_OPEN, ID_BEGINNER_PACK_SHOW_ICON, ID_BEGINNER_PACK_MODE, ID_IS_LIMITED_PACK,
            ID_PET_UI_DISPLAY_MODE, ID_IS_IDFA_REQUEST_OPEN, ID_M3_ELIMINATE_NO_REPEAT, ID_IS_NEW_PLANE,
            ID_ENERGY_PLANE_CARPET, ID_IS_NEW_LEVEL_GUARANTEED, ID_REAL_NAME_IS_APP, ID_M3_SPEED_DEFAULT,
            ID_IS_DIAMOND_EXCHANGE, ID_IS_AIRPLANE, ID_IS_BIG_BOOM, ID_IS_REFRESH, ID_IS_ONE_CLICK, ID_IS_DROP_INCLINE,
            ID_IS_NEW_SHUFFLE);
    struct Entry : TableRow {
        using TableRow::TableRow;
        int Id = cell(ID_ID);
        int IsTournament = cell(ID_IS_TOURNAMENT);  // unused
        int IsEventLine = cell(ID_IS_EVENT_LINE);
        int IsWeekendReward = cell(ID_IS_WEEKEND_REWARD);
        COLUMN_GROUP(int, DefaultEventId, 2, ID_DEFAULT_EVENT_ID_1, 1);  // unused
        int IsPlayerBack = cell(ID_IS_PLAYER_BACK);                      // not 0: returning players are welcomed
        int IsLoginPet = cell(ID_IS_LOGIN_PET);
        int IsLostLevelWarning = cell(ID_IS_LOST_LEVEL_WARNING);
        // 1: a package is offered when gems are short, else the booster
        int IsBoosterPackageOpen = cell(ID_IS_BOOSTER_PACKAGE_OPEN);
        int IsBattlePassOpen = cell(ID_IS_BATTLE_PASS_OPEN);
        int UseDescending = cell(ID_USE_DESCENDING);  // who paid sees iap_store's products in PaidOrder
        int IsFreeBoosterOpen = cell(ID_IS_FREE_BOOSTER_OPEN);
        int BeginnerEventOpen = cell(ID_BEGINNER_EVENT_OPEN);  // 0 the old events, 1 the new one, else none
        int BeginnerPackShowIcon = cell(ID_BEGINNER_PACK_SHOW_ICON);
        int BeginnerPackMode = cell(ID_BEGINNER_PACK_MODE);  // 1 one pack, 2 a line of packs, else none
        int IsLimitedPack = cell(ID_IS_LIMITED_PACK);
        int PetUiDisplayMode = cell(ID_PET_UI_DISPLAY_MODE);  // 0: the first dialog for pet coins, else the second
        int IsIdfaRequestOpen = cell(ID_IS_IDFA_REQUEST_OPEN);
        int M3EliminateNoRepeat = cell(ID_M3_ELIMINATE_NO_REPEAT);
        int IsNewPlane = cell(ID_IS_NEW_PLANE);                // rule for the targets of rockets: 0, 1, else the third
        int EnergyPlaneCarpet = cell(ID_ENERGY_PLANE_CARPET);  // 0 is on
        // 1: protection follows the level's statistics, else the number of plays
        int IsNewLevelGuaranteed = cell(ID_IS_NEW_LEVEL_GUARANTEED);
        int RealNameIsApp = cell(ID_REAL_NAME_IS_APP);
        int M3SpeedDefault = cell(ID_M3_SPEED_DEFAULT);  // 1: starts with game_config's M3Speed
        // The board's rules, under other names there: VEraseManager::SetEraseMapExtraDataAbTest
        int IsDiamondExchange = cell(ID_IS_DIAMOND_EXCHANGE);
        int IsAirplane = cell(ID_IS_AIRPLANE);
        int IsBigBoom = cell(ID_IS_BIG_BOOM);
        int IsRefresh = cell(ID_IS_REFRESH);
        int IsOneClick = cell(ID_IS_ONE_CLICK);
        int IsDropIncline = cell(ID_IS_DROP_INCLINE);  // 0 is on
        int IsNewShuffle = cell(ID_IS_NEW_SHUFFLE);
    };
    ROWS(int);
};
TABLE(Feature);
