#include "game/runtime/VTimeUtils.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"

static constexpr const char* Key_SystemUpTime = "tu.suptime2";  // when the stable clock was last set or confirmed
static constexpr const char* Key_Boot = "tu.boot";              // the device's start in which the stable clock was set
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

static int stableNow() { return StableTime::Now().Stamp(); }

// ---- setting the clocks ----

static bool hasRebootedSince(int savedUpTime) {
    const std::string boot = Preferences.GetString(Key_Boot);
    const bool isOtherBoot = !boot.empty() && !Clock::boot.empty() && boot != Clock::boot;
    return isOtherBoot || VTimeUtils::GetSystemUpTime() < savedUpTime;
}

// The stored offset holds until the device reboots.
void VTimeUtils::ReadLocalTimeOffset() {
    const int savedUp = Preferences.GetInt(Key_SystemUpTime), saved = Preferences.GetInt(Key_LocalTimeOffset);
    const bool holds = savedUp > 0 && saved > 0 && !hasRebootedSince(savedUp);
    setLocalTimeOffset(holds ? saved : PhoneTime::Now().Stamp() - GetSystemUpTime());
}

int VTimeUtils::localTimeOffset() {
    if (!_localTimeOffset) ReadLocalTimeOffset();
    return *_localTimeOffset;
}

void VTimeUtils::setLocalTimeOffset(int offset) {
    _localTimeOffset = offset;
    Preferences.SetInt(Key_SystemUpTime, GetSystemUpTime());
    Preferences.SetString(Key_Boot, Clock::boot);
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
    int stable = stableNow();
    if (Preferences.Has(Key_LastServerLocalOffset)) {
        int expected = time + Preferences.GetInt(Key_LastServerLocalOffset);
        if (expected > stable) {
            setLocalTimeOffset(expected - GetSystemUpTime());
            Log::Info("[TIME] correct local time by server {0} --> {1}", stable, stableNow());
        }
    }
    Preferences.SetInt(Key_LastServerLocalOffset, stableNow() - time);
}

void VTimeUtils::CheckLocalStableTimeByStorage(StableTime time) {
    const StableTime stable = StableTime::Now();
    if (time <= 0 || time - stable <= One_Hour_Second) return;
    setLocalTimeOffset(time.Stamp() - GetSystemUpTime());
    Log::Info("[TIME] correct local time by storage {0} --> {1}", stable, StableTime::Now());
}

void VTimeUtils::ResetLocalStableTime() {
    for (auto* key : {Key_SystemUpTime, Key_LocalTimeOffset, Key_LastServerLocalOffset}) Preferences.SetInt(key, 0);
    ReadLocalTimeOffset();
    if (auto user = VUserData::Current()) user->SetRencentLocalStableTime(StableTime::Now());
}

void VTimeUtils::ClearLocalTimeOffsetCache() {
    Preferences.Delete(Key_SystemUpTime);
    Preferences.Delete(Key_LocalTimeOffset);
}

bool VTimeUtils::CheckServerTimeValid() {
    if (Preferences.GetInt(SERVER_TIME_CHECK_DISABLED_KEY) == 1) return true;
    return std::abs(ServerTime::Now().Utc() - Clock::Utc()) <= 5 * One_Day_Second;
}

// ---- how far they can be trusted ----

bool Clocks::AreCertain() {
    return VTimeUtils::IsGetServerTime() || Preferences.GetInt(Key_SyncServerTime_ServerTime) < 1;
}

bool Clocks::IsDeviceDateRight() {
    return AreCertain() && std::abs(ServerTime::Now().Utc() - Clock::Utc()) < VTimeUtils::One_Day_Second;
}

int Clocks::LeftOf(int seconds, double secondsUntilEnd) {
    constexpr int clocksMayDiffer = VTimeUtils::One_Hour_Second;
    if (secondsUntilEnd > seconds + clocksMayDiffer) return 0;
    return std::clamp(ToInt(secondsUntilEnd), 0, std::max(seconds, 0));
}

// ---- reading them ----

int VTimeUtils::GetSystemUpTime() { return static_cast<int>(upTimeMs() / 1000); }

template <> ServerTime ServerTime::Now() { return ServerTime(VTimeUtils::serverNow()); }
template <> StableTime StableTime::Now() {
    return StableTime(std::max(0, VTimeUtils::localTimeOffset() + VTimeUtils::GetSystemUpTime()));
}
template <> PhoneTime PhoneTime::Now() { return Of(LocalDate::Now()); }

template <> GameDate GameDate::Now() { return Of(ServerTime::Now()); }
template <> LocalDate LocalDate::Now() { return LocalDate(Clock::Local().AddSeconds(testersLocalOffset())); }
template <> int GameDate::Ahead() { return 8 * VTimeUtils::One_Hour_Second; }
template <> int LocalDate::Ahead() { return Clock::zone; }

int64_t VTimeUtils::serverNow() {
    return GetNormalOffsetTime() + (IsGetServerTime() ? syncedServerTime() : PhoneTime::Now().Number());
}

ServerTime VTimeUtils::GetServerTimeFixNoNet() {
    if (IsGetServerTime()) return ServerTime::Now();
    int synced = Preferences.GetInt(Key_SyncServerTime_ServerTime),
        up = Preferences.GetInt(Key_SyncServerTime_SystemUpTime);
    if (synced < 1 || up < 1) return ServerTime::Now();
    return ServerTime(GetNormalOffsetTime() + synced + std::max(GetSystemUpTime() - up, 0));  // a reboot stops it
}

int VTimeUtils::GetNormalOffsetTime() {
    static const std::string days = KEY_NORMAL_TIME_OFFSET_DAY, seconds = KEY_NORMAL_TIME_OFFSET_SEC;
    return testersOffset(days, seconds);
}

// ---- dates ----

int VTimeUtils::TimeToDateInt(DateTime date) { return date.Year() * 10000 + date.Month() * 100 + date.Day(); }
DateTime VTimeUtils::TimeIntToDate(int time) { return DateTime::Of(time / 10000, time % 10000 / 100, time % 100); }
std::string VTimeUtils::DateToString(DateTime date) { return date.Text("yyyy.M.d"); }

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
