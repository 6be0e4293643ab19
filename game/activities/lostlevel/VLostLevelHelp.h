// What others ask about players who win less from day to day: the gems of today's levels, and the profiles.
#pragma once
#include "game/runtime/VTimeUtils.h"
#include "game/tables/VTableManager.h"
#include "game/tables/defs/VTableLostLevelWarning.h"

class VLostLevelData;

class VLostLevelHelp {
public:
    using Profile = Row<VTableLostLevelWarning::Entry>;
    static Ptr<VLostLevelData> LostLevelData();  // none before there is a player
    static bool IsOpenLostLevelReward();

    // ---- today, on the device ----
    static LocalDate GetTime() { return LocalDate::Now(); }
    static int GetNowInt() { return VTimeUtils::TimeToDateInt(GetTime()); }
    static int GetRewardCountDown();  // seconds until midnight
    static bool IsOpenTodayUnSafeReward();
    static bool IsOpenTodayUnSafeLvBonus();
    static int GetOpenUnSafeLvBonusDayInt();  // -1: wins bring no gems today
    static int GetUnSafeLvBonusCount();       // wins of today that still bring gems
    static int GetUnSafeLvBonusGem();

    // ---- profiles, by how many levels he has won ----
    static Profile GetEntryForLvNumRegion(int passLvNum);                   // on the first day
    static Profile GetEntryForNowLvNum(int id, int passLvNum, int dayNum);  // on a later one
};
