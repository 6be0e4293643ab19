// Which festival runs, which is announced, and which was the last.
#include "game/festival/VFestivalHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/VLocalizationManager.h"

using Festival = VFestivalHelper::Festival;

static Festival rowOf(const std::string& id) { return HouseQueries::GetFestivalByFestivalId(id); }

// One without dates is long over.
static DateTime firstMoment(int year, int month, int day) {
    return year > 0 ? DateTime::Of(year, month, day) : DateTime();
}

static DateTime startOf(Festival festival) {
    return firstMoment(festival->StartYear, festival->StartMonth, festival->StartDay);
}

static DateTime endOf(Festival festival) {
    return firstMoment(festival->EndYear, festival->EndMonth, festival->EndDay);
}

DateTime VFestivalHelper::Now() {
    return VGameRuntime::HasLoggedIn ? VTimeUtils::GetNormalRefreshTime()
                                     : VTimeUtils::ConvertRefreshKind(Clock::Utc());
}

// ---- times ----
DateTime VFestivalHelper::GetFestivalStartTime(const std::string& id, bool convert) {
    auto festival = rowOf(id);
    if (!festival) return {};
    return convert ? startOf(festival) : VTimeUtils::ConvertNormalUtcKind(startOf(festival));
}

DateTime VFestivalHelper::GetFestivalEndTime(const std::string& id, bool convert) {
    auto festival = rowOf(id);
    if (!festival) return {};
    return convert ? endOf(festival) : VTimeUtils::ConvertNormalUtcKind(endOf(festival));
}

std::string VFestivalHelper::GetFestivalStartTime(const std::string& formatId, const std::string& id) {
    if (!rowOf(id)) return {};
    const DateTime here = GetFestivalStartTime(id, false).AddSeconds(Clock::zone);
    return VLocalizationManager::Instance()->Translate(formatId, here.Year(), here.Month(), here.Day());
}

double VFestivalHelper::GetFestivalStartCountDown(const std::string& id) {
    auto festival = rowOf(id);
    if (!festival) return 0;
    const double seconds = startOf(festival) - Now();
    const bool isAnnounced = seconds > 0 && seconds < festival->PreNoticeHours * 3600.0;
    return isAnnounced ? seconds : 0;
}

double VFestivalHelper::GetCurFestivalStartCountDown() {
    return GetFestivalStartCountDown(GetRecentFestivalIdThatNeedResource());
}

double VFestivalHelper::GetRunningFestivalLeftSecs(const std::string& id) {
    return rowOf(id) ? GetFestivalEndTime(id, true) - Now() : 0;
}

double VFestivalHelper::CurrentRunningFestivalLeftSecs() {
    return IsDuringFestivalOvertime() ? FestivalOvertimeCountdown()
                                      : GetRunningFestivalLeftSecs(CurrentRunningFestival());
}

bool VFestivalHelper::IsFestivalExpired(const std::string& id) {
    auto festival = rowOf(id);
    return festival && Now() >= endOf(festival);
}

VFestivalState VFestivalHelper::GetFestivalState(const std::string& id) {
    if (IsFestivalExpired(id)) return VFestivalState::Overtime;
    if (GetFestivalStartCountDown(id) > 0) return VFestivalState::PreNotice;
    return !id.empty() && id == FestivalArtResId() ? VFestivalState::Running : VFestivalState::NotYetCome;
}

// ---- which one runs ----
std::string VFestivalHelper::CurrentRunningFestival() {
    if (IsDuringFestivalOvertime()) return LatestFestival();
    const std::string& id = _currentRunningFestival;
    const bool isOver = Preferences.GetInt(GetFestivalExpiredKey(id)) == 1 && !ShouldNotUseExpireKey(id);
    return id.empty() || isOver ? "" : id;
}

bool VFestivalHelper::FestivalActive() {
    if (!VGameRuntime::HasLoggedIn) return false;
    auto festival = rowOf(CurrentRunningFestival());
    return festival && VUserData::Current()->GetLevel() >= festival->Level;
}

static std::string firstAnnounced() {
    auto festival = First(HouseQueries::GetFestivals(), [](auto festival) {
        return VFestivalHelper::GetFestivalStartCountDown(festival->PlatformId) > 0;
    });
    return festival ? festival->PlatformId : "";
}

// What the last login has left, between one of its times and its end.
std::string VFestivalHelper::storedFestival(const char* sinceKey) {
    const std::string id = Preferences.GetString(CURRENT_FESTIVAL_KEY);
    if (id.empty()) return {};
    const DateTime now = VTimeUtils::ConvertRefreshKind(Clock::Utc());
    const DateTime since = DateTime::FromUnix(Preferences.GetInt(sinceKey));
    const DateTime end = DateTime::FromUnix(Preferences.GetInt(CURRENT_FESTIVAL_END_TIME));
    const bool isOver = Preferences.GetInt(GetFestivalExpiredKey(id)) == 1 && !ShouldNotUseExpireKey(id);
    return since < now && now < end && !isOver ? id : "";
}

std::string VFestivalHelper::FestivalArtResId() {
    if (IsDuringFestivalOTGenerally()) return LatestFestival();
    if (VGameRuntime::HasLoggedIn) {
        std::string id = CurrentRunningFestival();
        if (id.empty()) id = firstAnnounced();
        if (!id.empty()) return id;
    }
    return storedFestival(CURRENT_FESTIVAL_NOTICE_TIME);
}

std::string VFestivalHelper::FestivalM3RelatedId() {
    if (VGameRuntime::HasLoggedIn) return CurrentRunningFestival();
    return IsDuringFestivalOvertime() ? LatestFestival() : storedFestival(CURRENT_FESTIVAL_BEGIN_TIME);
}

std::string VFestivalHelper::GetRecentFestivalIdThatNeedResource() {
    std::string id = CurrentRunningFestival();
    if (id.empty()) id = firstAnnounced();
    return id.empty() ? FestivalArtResId() : id;
}

std::string VFestivalHelper::GetFestivalIdRunningNeedResource() {
    if (std::string id = CurrentRunningFestival(); !id.empty()) return id;
    const DateTime now = Now();
    auto festival = First(HouseQueries::GetFestivals(),
                          [&](auto festival) { return startOf(festival) <= now && now < endOf(festival); });
    return festival ? festival->PlatformId : FestivalArtResId();
}

// ---- the last one that has begun ----
static constexpr const char* KEY_LATEST_NAME = "KEY_LATEST_FES_Name";
static constexpr const char* KEY_LATEST_ID = "KEY_LATEST_FES_ID";
static constexpr const char* KEY_LATEST_END = "latest_festival_end_time";
static constexpr const char* KEY_OVERTIME_HOURS = "ot_hrs";

DateTime VFestivalHelper::LatestFestivalEndTime() {
    if (_latestFestival.empty() || !_otInfosWriten) refreshLatest();
    return _latestFestivalEndTime;
}

void VFestivalHelper::refreshLatest() {
    const DateTime now = Now();
    Festival latest;
    for (auto festival : HouseQueries::GetFestivals()) {
        const DateTime end = endOf(festival);
        const bool isLater = startOf(festival) < now && end > _latestFestivalEndTime;
        if (!_latestFestival.empty() && !isLater) continue;
        latest = festival;
        _latestFestival = festival->PlatformId;
        _latestFestivalId = festival->Id;
        _latestFestivalEndTime = end;
    }
    if (_latestFestival.empty()) {
        _latestFestival = Preferences.GetString(KEY_LATEST_NAME);
        _latestFestivalId = Preferences.GetInt(KEY_LATEST_ID);
        if (const int date = Preferences.GetInt(KEY_LATEST_END); date > 0)
            _latestFestivalEndTime = VTimeUtils::TimeIntToDate(date);
    }
    if (!latest) latest = VTableManager::GetFestivalByID(_latestFestivalId);
    if (!latest) return;
    Preferences.SetInt(KEY_OVERTIME_HOURS, latest->OvertimeIapHours);
    Preferences.SetString(KEY_LATEST_NAME, _latestFestival);
    Preferences.SetInt(KEY_LATEST_ID, _latestFestivalId);
    Preferences.SetInt(KEY_LATEST_END, VTimeUtils::TimeToDateInt(_latestFestivalEndTime));
    Preferences.Save();
    _otInfosWriten = true;
}

std::string VFestivalHelper::LatestFestival() {
    if (_latestFestival.empty()) LatestFestivalEndTime();
    return _latestFestival;
}

int VFestivalHelper::LatestFestivalId() {
    if (_latestFestivalId < 1) LatestFestivalEndTime();
    return _latestFestivalId;
}

void VFestivalHelper::ClearLatestFestivalOldData() {
    _latestFestival.clear();
    _latestFestivalId = -1;
    _latestFestivalEndTime = {};
    _otInfosWriten = false;
}
