#include "game/festival/FestivalTimes.h"

#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/queries/HouseQueries.h"
#include "game/ui/VLocalizationManager.h"

using Festival = Row<VTableFestival::Entry>;

static Festival rowOf(const std::string& id) { return HouseQueries::GetFestivalByFestivalId(id); }

// One without dates is long over.
static DateTime firstMoment(int year, int month, int day) {
    return year > 0 ? DateTime::Of(year, month, day) : DateTime();
}

DateTime FestivalTimes::StartOf(Festival festival) {
    return firstMoment(festival->StartYear, festival->StartMonth, festival->StartDay);
}

DateTime FestivalTimes::EndOf(Festival festival) {
    return firstMoment(festival->EndYear, festival->EndMonth, festival->EndDay);
}

DateTime FestivalTimes::Now() {
    return VGameRuntime::HasLoggedIn ? VTimeUtils::GetNormalRefreshTime()
                                     : VTimeUtils::ConvertRefreshKind(Clock::Utc());
}

DateTime FestivalTimes::GetFestivalStartTime(const std::string& id, bool convert) {
    auto festival = rowOf(id);
    if (!festival) return {};
    return convert ? StartOf(festival) : VTimeUtils::ConvertNormalUtcKind(StartOf(festival));
}

DateTime FestivalTimes::GetFestivalEndTime(const std::string& id, bool convert) {
    auto festival = rowOf(id);
    if (!festival) return {};
    return convert ? EndOf(festival) : VTimeUtils::ConvertNormalUtcKind(EndOf(festival));
}

std::string FestivalTimes::GetFestivalStartTime(const std::string& formatId, const std::string& id) {
    if (!rowOf(id)) return {};
    const DateTime here = GetFestivalStartTime(id, false).AddSeconds(Clock::zone);
    return VLocalizationManager::Instance()->Translate(formatId, here.Year(), here.Month(), here.Day());
}

double FestivalTimes::GetFestivalStartCountDown(const std::string& id) {
    auto festival = rowOf(id);
    if (!festival) return 0;
    const double seconds = StartOf(festival) - Now();
    const bool isAnnounced = seconds > 0 && seconds < festival->PreNoticeHours * 3600.0;
    return isAnnounced ? seconds : 0;
}

double FestivalTimes::GetRunningFestivalLeftSecs(const std::string& id) {
    return rowOf(id) ? GetFestivalEndTime(id, true) - Now() : 0;
}

bool FestivalTimes::IsFestivalExpired(const std::string& id) {
    auto festival = rowOf(id);
    return festival && Now() >= EndOf(festival);
}
