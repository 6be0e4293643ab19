// Sets the game's clocks, and does what features share with dates. Read the time from game/runtime/Clocks.h.
//
// ServerTime is the last server time, moved on by the device's up-time. StableTime is the device's clock as it was at
// boot, moved on in the same way; corrections only push it forward.
#pragma once
#include "engine/core/Clock.h"
#include "game/runtime/Clocks.h"

class VTimeUtils {
public:
    static constexpr int One_Hour_Second = 3600, One_Day_Second = 86400;

    // Testers move the clocks with these preferences.
    static constexpr const char* KEY_NORMAL_TIME_OFFSET_DAY = "normalTimeOffsetDay";  // of the server's clock
    static constexpr const char* KEY_NORMAL_TIME_OFFSET_SEC = "normalTimeOffsetSec";
    static constexpr const char* KEY_LOCAL_TIME_OFFSET_DAY = "local_time_offset_day";  // of the device's
    static constexpr const char* KEY_LOCAL_TIME_OFFSET_SEC = "local_time_offset_sec";
    static constexpr const char* SERVER_TIME_CHECK_DISABLED_KEY = "server_time_check_disabled";
    static constexpr const char* Key_LocalTimeOffset = "tu.ltoffset2";  // the stable clock minus the up-time

    static void SyncServerTime(int time);
    static bool IsGetServerTime() { return m_ServerTime != 0; }
    static void CheckLocalStableTimeByServerTime(int time);
    static void CheckLocalStableTimeByStorage(StableTime time);  // that the player's save remembers
    static void ReadLocalTimeOffset();
    static void ResetLocalStableTime();
    static void ClearLocalTimeOffsetCache();
    static bool CheckServerTimeValid();  // whether the server's and the device's clock are at most 5 days apart

    static int GetSystemUpTime();
    static ServerTime GetServerTimeFixNoNet();  // without a sync, goes on from that of an earlier run
    static int GetNormalOffsetTime();

    static int TimeToDateInt(DateTime date);  // 20240131
    template <class Zone> static int TimeToDateInt(DateIn<Zone> date) { return TimeToDateInt(date.AsWritten()); }
    static DateTime TimeIntToDate(int time);
    static std::string DateToString(DateTime date);  // "2024.1.31"
    template <class Date> static int GetMonthDaysCount(Date date) {
        const Date first = date.Date().AddDays(1 - date.Day());
        return static_cast<int>((first.AddMonths(1) - first) / One_Day_Second);
    }
    template <class Zone> static DateIn<Zone> GetNextDayXHour(DateIn<Zone> date, int hour) {
        return date.Date().AddDays(1).AddSeconds(hour * One_Hour_Second);
    }
    static int GetDayOfWeek(int dayOfWeek);  // takes Sunday as 0, answers Monday as 0
    static int GetDayFromMonday(int dayOfWeek) { return GetDayOfWeek(dayOfWeek); }
    static int GetLocalHour(int hour);  // the hour of UTC at which it is `hour` on the device

    static void SaveDateTime(const std::string& key, DateTime date);
    static DateTime LoadDateTime(const std::string& key, DateTime defaultVal);

private:
    template <class Clock> friend class TimeOn;
    static int64_t serverNow();
    static int syncedServerTime() { return GetSystemUpTime() + _serverLocalTimeOffset; }
    static int localTimeOffset();
    static void setLocalTimeOffset(int offset);
    static inline int m_ServerTime = 0, _serverLocalTimeOffset = 0;
    static inline std::optional<int> _localTimeOffset;  // the stable clock minus the up-time
};
