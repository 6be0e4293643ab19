// The game's time. Three clocks are kept apart, so that turning the device's clock gains a player nothing:
//
//   StableServerTime      the last server time, moved on by the device's up-time
//   GetLocalStableTime    the device's clock as it was at boot, moved on by up-time; corrections only push it forward
//   GetLocalNow           the device's clock
//
// Which of them is for what: game/runtime/Clocks.h.
//
// Times are whole seconds since 1970. The game day turns at midnight in UTC+8, and the tables write their times in it:
// a date "in the refresh frame" is such a wall-clock date.
#pragma once
#include "engine/core/Clock.h"

class VTimeUtils {
public:
    static constexpr int REFRESH_HOUR_UTC = 16;
    static constexpr int One_Hour_Second = 3600, One_Day_Second = 86400;

    // Testers move the clocks with these preferences.
    static constexpr const char* KEY_NORMAL_TIME_OFFSET_DAY = "normalTimeOffsetDay";  // of the server's clock
    static constexpr const char* KEY_NORMAL_TIME_OFFSET_SEC = "normalTimeOffsetSec";
    static constexpr const char* KEY_LOCAL_TIME_OFFSET_DAY = "local_time_offset_day";  // of the device's
    static constexpr const char* KEY_LOCAL_TIME_OFFSET_SEC = "local_time_offset_sec";
    static constexpr const char* SERVER_TIME_CHECK_DISABLED_KEY = "server_time_check_disabled";

    static void SyncServerTime(int time);
    static bool IsGetServerTime() { return m_ServerTime != 0; }
    static void CheckLocalStableTimeByServerTime(int time);
    static void CheckLocalStableTimeByStorage(int time);  // with the stable time that the player's save remembers
    static void ReadLocalTimeOffset();
    static void ResetLocalStableTime();
    static void ClearLocalTimeOffsetCache();
    static bool CheckServerTimeValid();  // whether the server's and the device's clock are at most 5 days apart

    static int GetSystemUpTime();
    static int StableServerTime();  // the device's clock before the first sync
    static int StableServerTimeEx();
    static int GetServerTimeFixNoNet();  // without a sync, goes on from that of an earlier run
    static int GetLocalStableTime();
    static int GetLocalNowTime();
    static int GetLocalUtcTime();
    static int GetNormalOffsetTime();

    static DateTime GetServerUTCTime() { return TimeStampToUtcDateTime(StableServerTime()); }
    static DateTime GetServerStableDateTime() { return GetServerUTCTime(); }
    static DateTime GetSerUtcTimeEx() { return TimeStampToUtcDateTime(StableServerTimeEx()); }
    static DateTime GetNormalRefreshTime() { return ConvertRefreshKind(GetServerUTCTime()); }  // its date is the game's
    static DateTime GetNormalRefreshTimeFixNoNet();
    static DateTime GetNormalRefreshTimeEx();  // the same a day behind
    static DateTime GetLocalNow();
    static DateTime GetLocalStableDateTime();
    static DateTime GetLocalStableDateTime(int localStableTime) { return TimeStampToLocalTime(localStableTime); }

    static inline const DateTime epochStart = DateTime::FromUnix(0);
    static DateTime localStart() {
        return epochStart.AddSeconds(Clock::zone);
    }  // that moment on the device's wall clock
    static DateTime TimeStampToUtcDateTime(int timeStamp) { return epochStart.AddSeconds(timeStamp); }
    static DateTime TimeStampToLocalTime(int timeStamp) { return localStart().AddSeconds(timeStamp); }
    static int UtcDateTimeToTimeStamp(DateTime date);
    static int LocalTimeToTimeStamp(DateTime date);
    static double LocalTimeToTimeStampMs(DateTime date) { return (date - localStart()) * 1000; }

    static DateTime ConvertRefreshKind(DateTime utc);
    static DateTime ConvertNormalUtcKind(DateTime refresh);
    static DateTime ConvertTableTimeToNormalRefreshTime(DateTime date) {
        return date;
    }  // tables are written in that frame

    static int TimeToDateInt(DateTime date);  // 20240131
    static DateTime TimeIntToDate(int time);
    static std::string DateToString(DateTime date);  // "2024.1.31"
    static int GetMonthDaysCount(DateTime date);
    static DateTime GetNextDayXHourForLocal(DateTime date, int hour);
    static DateTime GetNextDayXHourForUTC(DateTime date, int hour) { return GetNextDayXHourForLocal(date, hour); }
    static int GetDayOfWeek(int dayOfWeek);  // from Sunday 0 to Monday 0
    static int GetDayFromMonday(int dayOfWeek) { return GetDayOfWeek(dayOfWeek); }
    static int GetLocalHour(int hour);

    static void SaveDateTime(const std::string& key, DateTime date);
    static DateTime LoadDateTime(const std::string& key, DateTime defaultVal);

private:
    static int syncedServerTime() { return GetSystemUpTime() + _serverLocalTimeOffset; }
    static int localTimeOffset();
    static void setLocalTimeOffset(int offset);
    static inline int m_ServerTime = 0, _serverLocalTimeOffset = 0;
    static inline std::optional<int> _localTimeOffset;  // the stable clock minus the up-time
};
