// When a festival is announced, begins and ends, by its row alone.
//
// Its times are those of the game's clock (VTimeUtils::GetNormalRefreshTime): it begins at 00:00 of its first day
// there.
#pragma once
#include "engine/core/DateTime.h"
#include "game/tables/VTableManager.h"

struct FestivalTimes {
    static DateTime Now();  // the server's, or the device's before the login
    static DateTime StartOf(Row<VTableFestival::Entry> festival);
    static DateTime EndOf(Row<VTableFestival::Entry> festival);
    static DateTime GetFestivalStartTime(const std::string& id,
                                         bool convert);  // convert: on the game's clock, else UTC
    static DateTime GetFestivalEndTime(const std::string& id, bool convert);
    static std::string GetFestivalStartTime(const std::string& formatId, const std::string& id);  // the device's date
    static double GetFestivalStartCountDown(const std::string& id);  // seconds while it is announced, else 0
    static double GetRunningFestivalLeftSecs(const std::string& id);
    static bool IsFestivalExpired(const std::string& id);
};
