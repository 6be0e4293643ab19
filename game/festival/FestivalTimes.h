// When a festival is announced, begins and ends, by its row alone.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/tables/VTableManager.h"

struct FestivalTimes {
    static GameDate Now();  // the server's, or the device's before the login
    static GameDate StartOf(Row<VTableFestival::Entry> festival);
    static GameDate EndOf(Row<VTableFestival::Entry> festival);
    static GameDate GetFestivalStartTime(const std::string& id);
    static GameDate GetFestivalEndTime(const std::string& id);
    static std::string GetFestivalStartTime(const std::string& formatId, const std::string& id);  // as local text
    static double GetFestivalStartCountDown(const std::string& id);  // seconds while it is announced, else 0
    static double GetRunningFestivalLeftSecs(const std::string& id);
    static bool IsFestivalExpired(const std::string& id);
};
