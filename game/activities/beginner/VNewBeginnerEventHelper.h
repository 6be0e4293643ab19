// Another way through a player's first days: two events of the calendar, for him alone, which end together. Times are
// on the clock of the game's day.
#pragma once
#include "game/runtime/Clocks.h"
#include "game/tables/VTableManager.h"

class VNewBeginnerEventHelper {
public:
    static constexpr int BeatLevelId = 901, ConstantWinId = 902;
    static constexpr int ConstantWinMinTime = 10800;  // seconds; with less left it does not begin any more

    static bool IsFeatureEnabled();
    static int OpenLevel(int eventId);  // -1: there is no such row
    static bool IsRunning();
    static bool IsFinished();                               // from their end on, or there are none
    static bool IsCooldown(const std::string& eventParam);  // ordinary events with that tag wait a while longer

    static GameDate EndTime();
    static int EndCountdown();           // below 0 after their end
    static GameDate CalculateEndTime();  // sets it: once, when the first begins
    static void DebugCloseEvent();

    static void ReportEnd();  // of a new player's first days, whichever events he had
};
