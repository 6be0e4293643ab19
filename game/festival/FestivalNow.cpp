#include "game/festival/FestivalNow.h"

#include "game/festival/FestivalOvertime.h"
#include "game/festival/FestivalTimes.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/HouseQueries.h"

using Festival = Row<VTableFestival::Entry>;

bool FestivalNow::IsMarkedAsOver(const std::string& id) {
    return Preferences.GetInt(GetFestivalExpiredKey(id)) == 1 && !ShouldNotUseExpireKey(id);
}

// ---- which one runs ----
std::string FestivalNow::CurrentRunningFestival() {
    if (FestivalOvertime::IsDuringFestivalOvertime()) return LatestFestival();
    const std::string& id = _currentRunningFestival;
    return id.empty() || IsMarkedAsOver(id) ? "" : id;
}

double FestivalNow::CurrentRunningFestivalLeftSecs() {
    return FestivalOvertime::IsDuringFestivalOvertime()
               ? FestivalOvertime::FestivalOvertimeCountdown()
               : FestivalTimes::GetRunningFestivalLeftSecs(CurrentRunningFestival());
}

bool FestivalNow::FestivalActive() {
    if (!VGameRuntime::HasLoggedIn()) return false;
    auto festival = HouseQueries::GetFestivalByFestivalId(CurrentRunningFestival());
    return festival && VUserData::Current()->GetLevel() >= festival->Level;
}

static std::string firstAnnounced() {
    auto festival = First(HouseQueries::GetFestivals(), [](auto festival) {
        return FestivalTimes::GetFestivalStartCountDown(festival->PlatformId) > 0;
    });
    return festival ? festival->PlatformId : "";
}

// The festival that the last login has noted, from the noted time until its end.
std::string FestivalNow::storedFestival(const char* sinceKey) {
    const std::string id = Preferences.GetString(CURRENT_FESTIVAL_KEY);
    if (id.empty()) return {};
    const GameDate now = GameDate::Of(PhoneTime::Now());
    const GameDate since = GameDate::FromStamp(Preferences.GetInt(sinceKey));
    const GameDate end = GameDate::FromStamp(Preferences.GetInt(CURRENT_FESTIVAL_END_TIME));
    return since < now && now < end && !IsMarkedAsOver(id) ? id : "";
}

std::string FestivalNow::FestivalArtResId() {
    if (FestivalOvertime::IsDuringFestivalOTGenerally()) return LatestFestival();
    if (VGameRuntime::HasLoggedIn()) {
        std::string id = CurrentRunningFestival();
        if (id.empty()) id = firstAnnounced();
        if (!id.empty()) return id;
    }
    return storedFestival(CURRENT_FESTIVAL_NOTICE_TIME);
}

// The preferences know his level before he has logged in.
std::string FestivalNow::FestivalArtForPlayer() {
    constexpr int usualLevel = 21;
    const int level = Preferences.GetInt(VUserData::LEVEL_PREF_KEY);
    return level >= Preferences.GetInt(CURRENT_FESTIVAL_LVL_KEY, usualLevel) ? FestivalArtResId() : "";
}

std::string FestivalNow::FestivalM3RelatedId() {
    if (VGameRuntime::HasLoggedIn()) return CurrentRunningFestival();
    return FestivalOvertime::IsDuringFestivalOvertime() ? LatestFestival()
                                                        : storedFestival(CURRENT_FESTIVAL_BEGIN_TIME);
}

std::string FestivalNow::GetRecentFestivalIdThatNeedResource() {
    std::string id = CurrentRunningFestival();
    if (id.empty()) id = firstAnnounced();
    return id.empty() ? FestivalArtResId() : id;
}

std::string FestivalNow::GetFestivalIdRunningNeedResource() {
    if (std::string id = CurrentRunningFestival(); !id.empty()) return id;
    const GameDate now = FestivalTimes::Now();
    auto festival = First(HouseQueries::GetFestivals(), [&](auto festival) {
        return FestivalTimes::StartOf(festival) <= now && now < FestivalTimes::EndOf(festival) &&
               !IsMarkedAsOver(festival->PlatformId);
    });
    return festival ? festival->PlatformId : FestivalArtResId();
}

double FestivalNow::GetCurFestivalStartCountDown() {
    return FestivalTimes::GetFestivalStartCountDown(GetRecentFestivalIdThatNeedResource());
}

VFestivalState FestivalNow::GetFestivalState(const std::string& id) {
    if (FestivalTimes::IsFestivalExpired(id)) return VFestivalState::Overtime;
    if (FestivalTimes::GetFestivalStartCountDown(id) > 0) return VFestivalState::PreNotice;
    return !id.empty() && id == FestivalArtResId() ? VFestivalState::Running : VFestivalState::NotYetCome;
}

// ---- the last one that has begun ----
static constexpr const char* KEY_LATEST_NAME = "KEY_LATEST_FES_Name";
static constexpr const char* KEY_LATEST_ID = "KEY_LATEST_FES_ID";
static constexpr const char* KEY_LATEST_END = "latest_festival_end_time";

GameDate FestivalNow::LatestFestivalEndTime() {
    if (_latestFestival.empty() || !_isLatestNoted) refreshLatest();
    return _latestFestivalEndTime;
}

// Tables forget festivals: then it is the one that was noted last.
void FestivalNow::refreshLatest() {
    Row<VTableFestival::Entry> latest = followLatest();
    if (_latestFestival.empty()) recallLatest();
    if (!latest) latest = VTableManager::GetFestivalByID(_latestFestivalId);
    if (latest) noteLatest(*latest);
}

// While none is known, the table's first one is taken, even if it has not begun.
Row<VTableFestival::Entry> FestivalNow::followLatest() {
    const GameDate now = FestivalTimes::Now();
    Festival latest;
    for (auto festival : HouseQueries::GetFestivals()) {
        const GameDate end = FestivalTimes::EndOf(festival);
        const bool isLater = FestivalTimes::StartOf(festival) < now && end > _latestFestivalEndTime;
        if (!_latestFestival.empty() && !isLater) continue;
        latest = festival;
        _latestFestival = festival->PlatformId;
        _latestFestivalId = festival->Id;
        _latestFestivalEndTime = end;
    }
    return latest;
}

void FestivalNow::recallLatest() {
    _latestFestival = Preferences.GetString(KEY_LATEST_NAME);
    _latestFestivalId = Preferences.GetInt(KEY_LATEST_ID);
    if (const int date = Preferences.GetInt(KEY_LATEST_END); date > 0)
        _latestFestivalEndTime = GameDate(VTimeUtils::TimeIntToDate(date));
}

void FestivalNow::noteLatest(const VTableFestival::Entry& latest) {
    Preferences.SetInt(FestivalOvertime::KEY_HOURS, latest.OvertimeIapHours);
    Preferences.SetString(KEY_LATEST_NAME, _latestFestival);
    Preferences.SetInt(KEY_LATEST_ID, _latestFestivalId);
    Preferences.SetInt(KEY_LATEST_END, VTimeUtils::TimeToDateInt(_latestFestivalEndTime));
    Preferences.Save();
    _isLatestNoted = true;
}

std::string FestivalNow::LatestFestival() {
    if (_latestFestival.empty()) LatestFestivalEndTime();
    return _latestFestival;
}

int FestivalNow::LatestFestivalId() {
    if (_latestFestivalId < 1) LatestFestivalEndTime();
    return _latestFestivalId;
}

void FestivalNow::ClearLatestFestivalOldData() {
    _latestFestival.clear();
    _latestFestivalId = -1;
    _latestFestivalEndTime = {};
    _isLatestNoted = false;
}
