// When the rows of the table event begin and end. Dates are on the refresh clock (UTC+8).
#pragma once
#include "game/runtime/Clocks.h"
#include "game/tables/VTableManager.h"

struct ActivityDates {
    using EventRow = Row<VTableEvent::Entry>;

    // ---- periods ----
    static GameDate Never() { return GameDate::Of(9999, 12, 31, 23, 59, 59); }
    static GameDate GetActivityNormalRefreshTime(int activityId);
    static GameDate GetActivityNormalRefreshTimeByTag(const std::string& activityTag);
    static GameDate GetCurrentStartDate(int activityId, GameDate date);
    static GameDate GetCurrentEndDate(int activityId, GameDate date);           // `date` for a row of the calendar
    static GameDate GetNextStartDate(int activityId, GameDate date);            // of a running row: its present start
    static List<int> GetRunningActivitiesForGivenDate(GameDate date);           // at whatever hour of that day
    static std::optional<GameDate> AnnouncedStart(EventRow row, GameDate now);  // while its notice is due

    // Seconds since 1970, whatever the device's zone: a period keeps its id when the player travels.
    static int TimeStampOf(GameDate date) { return ServerTime::Of(date).Stamp(); }
    static int GetLoopActivityUniqueId(int eventId);  // its next start, as 20240309

    // ---- countdowns in seconds. To a start, 0: it runs, is over or locked; INT32_MAX: none is known ----
    static int GetActivityIdEndCountdown(int activityId, bool force = false);
    static int GetActivityIdStartCountdown(int activityId);
    static int GetActivityIdStartCountdownPreNotice(int activityId);  // 0 before it is announced, if it ever is
    static int GetActivityEndCountdown(const std::string& activityTag);
    static int GetActivityStartCountdown(const std::string& activityTag);
    static int GetNextStartEventId(const std::string& activityTag, int& countdownTime);  // 0: none

    // ---- nobody calls these yet ----
    static GameDate GetCurrentPreDate(int activityId, GameDate date);
    static GameDate GetNextEndDate(int activityId, GameDate date);
    static bool CheckActivityIdRunning(int activityId);
};
