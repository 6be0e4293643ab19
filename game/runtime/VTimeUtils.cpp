#include "game/runtime/VTimeUtils.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"

static constexpr const char* Key_SystemUpTime = "tu.suptime2";  // when the stable clock was last set or confirmed
static constexpr const char* Key_LocalTimeOffset = "tu.ltoffset2";
static constexpr const char* Key_LastServerLocalOffset = "tu.lastsloffset";  // the stable clock minus the server's
static constexpr const char* Key_SyncServerTime_ServerTime = "tu.syncs.serverTime";
static constexpr const char* Key_SyncServerTime_SystemUpTime = "tu.sync.systemuptime";

static int64_t upTimeMs() { return std::llround(Clock::upTime * 1000); }

// Asked for thousands of times in some frames: the keys are made once.
static int testersOffset(const std::string& days, const std::string& seconds) {
    return Preferences.GetInt(days) * VTimeUtils::One_Day_Second + Preferences.GetInt(seconds);
}
static int testersLocalOffset() {
    static const std::string days = VTimeUtils::KEY_LOCAL_TIME_OFFSET_DAY,
                             seconds = VTimeUtils::KEY_LOCAL_TIME_OFFSET_SEC;
    return testersOffset(days, seconds);
}

// ---- setting the clocks ----

// The stored offset holds until the device reboots, which the up-time tells by going back.
void VTimeUtils::ReadLocalTimeOffset() {
    int up = GetSystemUpTime(), savedUp = Preferences.GetInt(Key_SystemUpTime);
    int saved = Preferences.GetInt(Key_LocalTimeOffset);
    bool sameBoot = savedUp > 0 && savedUp <= up && saved > 0;
    setLocalTimeOffset(sameBoot ? saved : GetLocalNowTime() - up);
}

int VTimeUtils::localTimeOffset() {
    if (!_localTimeOffset) ReadLocalTimeOffset();
    return *_localTimeOffset;
}

void VTimeUtils::setLocalTimeOffset(int offset) {
    _localTimeOffset = offset;
    Preferences.SetInt(Key_SystemUpTime, GetSystemUpTime());
    Preferences.SetInt(Key_LocalTimeOffset, offset);
}

void VTimeUtils::SyncServerTime(int time) {
    Log::Info("VPlatformUtils.Instance.GetSystemUpTime:{0}", upTimeMs());
    m_ServerTime = time;
    _serverLocalTimeOffset = time - GetSystemUpTime();
    CheckLocalStableTimeByServerTime(time);
    Preferences.SetInt(Key_SyncServerTime_ServerTime, time);
    Preferences.SetInt(Key_SyncServerTime_SystemUpTime, GetSystemUpTime());
}

// Keeps the stable clock at least as far ahead of the server's as it was at the last sync.
void VTimeUtils::CheckLocalStableTimeByServerTime(int time) {
    if (time < 1) return;
    int stable = GetLocalStableTime();
    if (Preferences.Has(Key_LastServerLocalOffset)) {
        int expected = time + Preferences.GetInt(Key_LastServerLocalOffset);
        if (expected > stable) {
            setLocalTimeOffset(expected - GetSystemUpTime());
            Log::Info("[TIME] correct local time by server {0} --> {1}", stable, GetLocalStableTime());
        }
    }
    Preferences.SetInt(Key_LastServerLocalOffset, GetLocalStableTime() - time);
}

void VTimeUtils::CheckLocalStableTimeByStorage(int time) {
    int stable = GetLocalStableTime();
    if (time < 1 || time - stable <= One_Hour_Second) return;
    setLocalTimeOffset(time - GetSystemUpTime());
    Log::Info("[TIME] correct local time by storage {0} --> {1}", stable, GetLocalStableTime());
}

void VTimeUtils::ResetLocalStableTime() {
    for (auto* key : {Key_SystemUpTime, Key_LocalTimeOffset, Key_LastServerLocalOffset}) Preferences.SetInt(key, 0);
    ReadLocalTimeOffset();
    if (auto user = VUserData::Current()) user->SetRencentLocalStableTime(GetLocalStableTime());
}

void VTimeUtils::ClearLocalTimeOffsetCache() {
    Preferences.Delete(Key_SystemUpTime);
    Preferences.Delete(Key_LocalTimeOffset);
}

bool VTimeUtils::CheckServerTimeValid() {
    if (Preferences.GetInt(SERVER_TIME_CHECK_DISABLED_KEY) == 1) return true;
    return std::abs(GetServerUTCTime() - Clock::Utc()) <= 5 * One_Day_Second;
}

// ---- what they are good for ----

bool Clocks::AreCertain() {
    return VTimeUtils::IsGetServerTime() || Preferences.GetInt(Key_SyncServerTime_ServerTime) < 1;
}

bool Clocks::IsDeviceDateRight() {
    return AreCertain() && std::abs(VTimeUtils::GetServerUTCTime() - Clock::Utc()) < VTimeUtils::One_Day_Second;
}

bool Clocks::IsLaterDay(DateTime noted, DateTime now) {
    return now.Date() > noted.Date() || (now.Date() < noted.Date() && AreCertain());
}

int Clocks::LeftOf(int seconds, double secondsUntilEnd) {
    constexpr int clocksMayDiffer = VTimeUtils::One_Hour_Second;
    if (secondsUntilEnd > seconds + clocksMayDiffer) return 0;
    return std::clamp(ToInt(secondsUntilEnd), 0, std::max(seconds, 0));
}

// ---- reading them ----

int VTimeUtils::GetSystemUpTime() { return static_cast<int>(upTimeMs() / 1000); }

int VTimeUtils::StableServerTime() {
    return GetNormalOffsetTime() + (IsGetServerTime() ? syncedServerTime() : GetLocalNowTime());
}
int VTimeUtils::StableServerTimeEx() {
    return GetNormalOffsetTime() + (IsGetServerTime() ? syncedServerTime() : GetLocalUtcTime());
}

int VTimeUtils::GetServerTimeFixNoNet() {
    if (IsGetServerTime()) return StableServerTime();
    int synced = Preferences.GetInt(Key_SyncServerTime_ServerTime),
        up = Preferences.GetInt(Key_SyncServerTime_SystemUpTime);
    if (synced < 1 || up < 1) return StableServerTime();
    return GetNormalOffsetTime() + synced + std::max(GetSystemUpTime() - up, 0);  // a reboot stops it
}

int VTimeUtils::GetLocalStableTime() { return std::max(0, localTimeOffset() + GetSystemUpTime()); }
int VTimeUtils::GetLocalNowTime() { return LocalTimeToTimeStamp(GetLocalNow()); }
int VTimeUtils::GetLocalUtcTime() { return LocalTimeToTimeStamp(Clock::Utc()); }
int VTimeUtils::GetNormalOffsetTime() {
    static const std::string days = KEY_NORMAL_TIME_OFFSET_DAY, seconds = KEY_NORMAL_TIME_OFFSET_SEC;
    return testersOffset(days, seconds);
}

DateTime VTimeUtils::GetNormalRefreshTimeFixNoNet() {
    return ConvertRefreshKind(TimeStampToUtcDateTime(GetServerTimeFixNoNet()));
}
DateTime VTimeUtils::GetNormalRefreshTimeEx() {
    return GetSerUtcTimeEx().AddSeconds(-REFRESH_HOUR_UTC * One_Hour_Second);
}
DateTime VTimeUtils::GetLocalNow() { return Clock::Local().AddSeconds(testersLocalOffset()); }
DateTime VTimeUtils::GetLocalStableDateTime() {
    return localStart().AddSeconds(static_cast<double>(upTimeMs()) / 1000 + localTimeOffset());
}

// ---- converting ----

int VTimeUtils::UtcDateTimeToTimeStamp(DateTime date) { return ToInt(date - epochStart); }
int VTimeUtils::LocalTimeToTimeStamp(DateTime date) { return ToInt(date - localStart()); }

DateTime VTimeUtils::ConvertRefreshKind(DateTime utc) {
    return utc.AddDays(1).AddSeconds(-REFRESH_HOUR_UTC * One_Hour_Second);
}
DateTime VTimeUtils::ConvertNormalUtcKind(DateTime refresh) {
    return refresh.AddDays(-1).AddSeconds(REFRESH_HOUR_UTC * One_Hour_Second);
}

int VTimeUtils::TimeToDateInt(DateTime date) { return date.Year() * 10000 + date.Month() * 100 + date.Day(); }
DateTime VTimeUtils::TimeIntToDate(int time) { return DateTime::Of(time / 10000, time % 10000 / 100, time % 100); }
std::string VTimeUtils::DateToString(DateTime date) { return date.Text("yyyy.M.d"); }

int VTimeUtils::GetMonthDaysCount(DateTime date) {
    DateTime first = date.Date().AddDays(1 - date.Day());
    return static_cast<int>((first.AddMonths(1) - first) / One_Day_Second);
}
DateTime VTimeUtils::GetNextDayXHourForLocal(DateTime date, int hour) {
    return date.Date().AddDays(1).AddSeconds(hour * One_Hour_Second);
}
int VTimeUtils::GetDayOfWeek(int dayOfWeek) {
    constexpr int sunday = 0, saturday = 6;
    if (dayOfWeek == sunday) return 6;
    return dayOfWeek > sunday && dayOfWeek <= saturday ? dayOfWeek - 1 : 0;
}
int VTimeUtils::GetLocalHour(int hour) { return (hour - Clock::zone / One_Hour_Second + 24) % 24; }

void VTimeUtils::SaveDateTime(const std::string& key, DateTime date) {
    Preferences.SetString(key, std::to_string(date.Milliseconds()));
}
DateTime VTimeUtils::LoadDateTime(const std::string& key, DateTime defaultVal) {
    int64_t milliseconds;
    return TryParse(Preferences.GetString(key), milliseconds) ? DateTime::FromMilliseconds(milliseconds) : defaultVal;
}
