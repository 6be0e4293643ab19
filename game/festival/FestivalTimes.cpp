#include "game/festival/FestivalTimes.h"

#include "game/runtime/Clocks.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/queries/HouseQueries.h"
#include "game/ui/VLocalizationManager.h"

using Festival = Row<VTableFestival::Entry>;

static Festival rowOf(const std::string& id) { return HouseQueries::GetFestivalByFestivalId(id); }

// A festival without dates is long over.
static GameDate firstMoment(int year, int month, int day) {
    return year > 0 ? GameDate::Of(year, month, day) : GameDate();
}

GameDate FestivalTimes::StartOf(Festival festival) {
    return firstMoment(festival->StartYear, festival->StartMonth, festival->StartDay);
}

GameDate FestivalTimes::EndOf(Festival festival) {
    return firstMoment(festival->EndYear, festival->EndMonth, festival->EndDay);
}

GameDate FestivalTimes::Now() { return VGameRuntime::HasLoggedIn() ? GameDate::Now() : GameDate::Of(PhoneTime::Now()); }

GameDate FestivalTimes::GetFestivalStartTime(const std::string& id) {
    auto festival = rowOf(id);
    if (!festival) return {};
    return StartOf(festival);
}

GameDate FestivalTimes::GetFestivalEndTime(const std::string& id) {
    auto festival = rowOf(id);
    if (!festival) return {};
    return EndOf(festival);
}

std::string FestivalTimes::GetFestivalStartTime(const std::string& formatId, const std::string& id) {
    if (!rowOf(id)) return {};
    const LocalDate here = LocalDate::Of(GetFestivalStartTime(id));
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
    return rowOf(id) ? GetFestivalEndTime(id) - Now() : 0;
}

bool FestivalTimes::IsFestivalExpired(const std::string& id) {
    auto festival = rowOf(id);
    return festival && Now() >= EndOf(festival);
}
