// Weekly, monthly and yearly rows take their week, month or year from the UTC date: it turns at 08:00 of the game's
// day. Within it periods begin and end at 00:00. So one from Monday to Monday pauses for eight hours before the next.
#include "game/activities/ActivityDates.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/VCalenderData.h"
#include "game/activities/VCalenderLogic.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

namespace {
using Activities = VActivityHelper;

// A monthly period that runs into the next month is as long after a short month as after one of 31 days, so it ends as
// many days later.
constexpr int LONGEST_MONTH = 31;

// As if the day began at 08:00.
GameDate dayOfUtc(GameDate date) { return date.AddSeconds(-GameDate::Ahead()); }

int weekdayOf(GameDate date) { return VTimeUtils::GetDayFromMonday(date.DayOfWeek()) + 1; }
int wholeSeconds(GameDate from, GameDate to) {
    return static_cast<int>(std::clamp<double>(to - from, INT32_MIN, INT32_MAX));
}

// A day that its month lacks is the month's last.
GameDate dayOfTable(int year, int month, int day) {
    const GameDate first = GameDate::Of(std::clamp(year, 1, 9999), std::clamp(month, 1, 12), 1);
    return first.AddDays(std::clamp(day, 1, VTimeUtils::GetMonthDaysCount(first)) - 1);
}

GameDate shiftedByPeriods(VActivityType type, GameDate date, int periods) {
    switch (type) {
        case VActivityType::Weekly: return date.AddDays(7 * periods);
        case VActivityType::Monthly: return date.AddMonths(periods);
        case VActivityType::Yearly: return date.AddMonths(12 * periods);
        default: return date;
    }
}

Shared<VCalenderData::Event> periodOfRow(int id) { return VUserData::Current()->calenderData->GetRunningEvent(id); }

GameDate endOfCalendarPeriod(int id, GameDate now) {
    auto period = periodOfRow(id);
    if (!period) return GameDate::Now();
    if (VGameRuntime::HasLoggedIn()) return period->dateEndTime;
    return now.AddSeconds(period->stableEndTime - StableTime::Now());
}

GameDate endToCountTo(Activities::EventRow row, GameDate now) {
    if (Activities::FollowsCalendar(row)) return endOfCalendarPeriod(row->Id, now);
    const GameDate utc = dayOfUtc(now);
    switch (Activities::TypeOf(row)) {
        case VActivityType::OneOff: return dayOfTable(row->EndYear, row->EndMonth, row->EndDay);
        case VActivityType::Weekly: {
            const int days = row->EndDay - weekdayOf(utc);
            return utc.Date().AddDays(days >= 0 ? days : days + 7);
        }
        case VActivityType::Monthly: {
            if (utc.Day() < row->EndDay) return dayOfTable(utc.Year(), utc.Month(), row->EndDay);
            const int day = row->EndDay + LONGEST_MONTH - VTimeUtils::GetMonthDaysCount(utc);
            return dayOfTable(utc.Year(), utc.Month(), day).AddMonths(1);
        }
        case VActivityType::Yearly: {
            const bool isThisYear = std::pair(utc.Month(), utc.Day()) <= std::pair(row->EndMonth, row->EndDay);
            return dayOfTable(utc.Year() + (isThisYear ? 0 : 1), row->EndMonth, row->EndDay);
        }
        default:
            Log::Error("VActivityHelper.GetActivityEndCountdown: Invalid Type for Activity ID: {0}!", row->Id);
            return now;
    }
}

bool coversDay(Activities::EventRow row, GameDate date) {
    auto isWithin = [](auto start, auto day, auto end) {
        return start < end ? start <= day && day < end : start <= day || day < end;
    };
    switch (Activities::TypeOf(row)) {
        case VActivityType::OneOff:
            return dayOfTable(row->StartYear, row->StartMonth, row->StartDay) <= date &&
                   date < dayOfTable(row->EndYear, row->EndMonth, row->EndDay);
        case VActivityType::Weekly: return isWithin(row->StartDay, weekdayOf(date), row->EndDay);
        case VActivityType::Monthly: return isWithin(row->StartDay, date.Day(), row->EndDay);
        case VActivityType::Yearly:
            return isWithin(std::pair(row->StartMonth, row->StartDay), std::pair(date.Month(), date.Day()),
                            std::pair(row->EndMonth, row->EndDay));
        default: return false;
    }
}
}  // namespace

// ---- periods ----

GameDate ActivityDates::GetActivityNormalRefreshTime(int activityId) {
    return GetActivityNormalRefreshTimeByTag(Activities::TagOf(VTableManager::GetEventByID(activityId)));
}

// What a weekend pays goes by the server's time alone, as it was last heard.
GameDate ActivityDates::GetActivityNormalRefreshTimeByTag(const std::string& activityTag) {
    return activityTag == "weekend_reward" ? GameDate::Of(VTimeUtils::GetServerTimeFixNoNet()) : GameDate::Now();
}

GameDate ActivityDates::GetCurrentStartDate(int activityId, GameDate date) {
    auto row = VTableManager::GetEventByID(activityId);
    if (!row) return date;
    if (Activities::FollowsCalendar(row)) {
        auto period = periodOfRow(activityId);
        return period ? period->dateStartTime : date;
    }
    const GameDate utc = dayOfUtc(date);
    switch (Activities::TypeOf(row)) {
        case VActivityType::OneOff: return dayOfTable(row->StartYear, row->StartMonth, row->StartDay);
        case VActivityType::Weekly: return utc.Date().AddDays(row->StartDay - weekdayOf(utc));
        case VActivityType::Monthly: return dayOfTable(utc.Year(), utc.Month(), row->StartDay);
        case VActivityType::Yearly: return dayOfTable(utc.Year(), row->StartMonth, row->StartDay);
        default: return utc;
    }
}

GameDate ActivityDates::GetCurrentEndDate(int activityId, GameDate date) {
    auto row = VTableManager::GetEventByID(activityId);
    if (!row || Activities::FollowsCalendar(row)) return date;
    const GameDate utc = dayOfUtc(date);
    switch (Activities::TypeOf(row)) {
        case VActivityType::OneOff: return dayOfTable(row->EndYear, row->EndMonth, row->EndDay);
        case VActivityType::Weekly: return utc.Date().AddDays(row->EndDay - weekdayOf(utc));
        case VActivityType::Monthly: {
            const bool wraps = row->EndDay <= row->StartDay;
            const int lacking = wraps ? LONGEST_MONTH - VTimeUtils::GetMonthDaysCount(utc.AddMonths(-1)) : 0;
            return dayOfTable(utc.Year(), utc.Month(), row->EndDay + lacking);
        }
        case VActivityType::Yearly: return dayOfTable(utc.Year(), row->EndMonth, row->EndDay);
        default: return utc;
    }
}

GameDate ActivityDates::GetCurrentPreDate(int activityId, GameDate date) {
    auto row = VTableManager::GetEventByID(activityId);
    if (!row) return date;
    return GetCurrentStartDate(activityId, date).AddSeconds(-row->PreNoticeHours * VTimeUtils::One_Hour_Second);
}

GameDate ActivityDates::GetNextStartDate(int activityId, GameDate date) {
    auto row = VTableManager::GetEventByID(activityId);
    if (!row) return date;
    const GameDate start = GetCurrentStartDate(activityId, date);
    const bool isRunning = Activities::IsActivityRunning(activityId);
    if (Activities::FollowsCalendar(row)) return isRunning && periodOfRow(activityId) ? start : Never();
    if (Activities::TypeOf(row) == VActivityType::OneOff)
        return GetCurrentEndDate(activityId, date) < date ? Never() : start;
    if (isRunning && start > date) return shiftedByPeriods(Activities::TypeOf(row), start, -1);
    if (!isRunning && start < date) return shiftedByPeriods(Activities::TypeOf(row), start, 1);
    return start;
}

GameDate ActivityDates::GetNextEndDate(int activityId, GameDate date) {
    auto row = VTableManager::GetEventByID(activityId);
    const GameDate end = GetCurrentEndDate(activityId, date);
    return row && end < date ? shiftedByPeriods(Activities::TypeOf(row), end, 1) : end;
}

bool ActivityDates::CheckActivityIdRunning(int activityId) {
    auto row = VTableManager::GetEventByID(activityId);
    if (!row) return false;
    const GameDate now = GetActivityNormalRefreshTime(activityId);
    return GetCurrentStartDate(activityId, now) <= now && now <= GetCurrentEndDate(activityId, now);
}

List<int> ActivityDates::GetRunningActivitiesForGivenDate(GameDate date) {
    List<int> ids;
    for (auto row : VTableManager::GetEvent().entries)
        if (row->IsWork == 1 && coversDay(row, date)) ids.push_back(row->Id);
    return ids;
}

std::optional<GameDate> ActivityDates::AnnouncedStart(EventRow row, GameDate now) {
    auto calendar = VGameRuntime::GetLogic<VCalenderLogic>();
    if (!calendar || row->PreNoticeHours < 1) return {};
    for (auto& definition : calendar->Events()) {
        const double ahead = definition->dateStart - now;
        if (definition->eventId == row->Id && ahead > 0 && ahead <= row->PreNoticeHours * VTimeUtils::One_Hour_Second)
            return definition->dateStart;
    }
    return {};
}

// ---- unique ids ----

int ActivityDates::GetLoopActivityUniqueId(int eventId) {
    return VTimeUtils::TimeToDateInt(GetNextStartDate(eventId, GameDate::Now()));
}

// ---- countdowns ----

int ActivityDates::GetActivityIdEndCountdown(int activityId, bool force) {
    auto row = VTableManager::GetEventByID(activityId);
    const VActivityState state = Activities::GetActivityStateForId(activityId);
    if (!row || state == VActivityState::NotExist || (!force && !IsRunningState(state))) return 0;
    const GameDate now = GetActivityNormalRefreshTime(activityId);
    return wholeSeconds(now, endToCountTo(row, now));
}

int ActivityDates::GetActivityIdStartCountdown(int activityId) {
    auto row = VTableManager::GetEventByID(activityId);
    if (!row || VUserData::Current()->GetLevel() < row->Level) return 0;
    const VActivityState state = Activities::GetActivityStateForId(activityId);
    if (state != VActivityState::NotYetCome && state != VActivityState::PreNotice) return 0;
    const GameDate now = GetActivityNormalRefreshTime(activityId);
    if (auto announced = AnnouncedStart(row, now); announced && Activities::TypeOf(row) == VActivityType::Calender)
        return wholeSeconds(now, *announced);
    return wholeSeconds(now, GetNextStartDate(activityId, now));
}

int ActivityDates::GetActivityIdStartCountdownPreNotice(int activityId) {
    const int countdown = GetActivityIdStartCountdown(activityId);
    if (countdown == 0) return 0;
    const int hours = VTableManager::GetEventByID(activityId)->PreNoticeHours;
    return hours <= 0 || countdown / VTimeUtils::One_Hour_Second < hours ? countdown : 0;
}

int ActivityDates::GetActivityEndCountdown(const std::string& activityTag) {
    int found = 0;
    for (int id : Activities::GetActivitiesWithTag(activityTag)) {
        const int countdown = GetActivityIdEndCountdown(id);
        if (countdown < 1) continue;
        if (found > 0) Log::Error("> 对活动类型为 {0}, 有多个不同 id 的活动在运行!", activityTag);
        found = countdown;
    }
    return found;
}

int ActivityDates::GetActivityStartCountdown(const std::string& activityTag) {
    int least = INT32_MAX;
    for (int id : Activities::GetActivitiesWithTag(activityTag))
        least = std::min(least, GetActivityIdStartCountdown(id));
    return least;
}

int ActivityDates::GetNextStartEventId(const std::string& activityTag, int& countdownTime) {
    int next = 0;
    countdownTime = INT32_MAX;
    for (int id : Activities::GetActivitiesWithTag(activityTag)) {
        const int countdown = GetActivityIdStartCountdown(id);
        if (countdown <= 0 || countdown >= countdownTime) continue;
        next = id;
        countdownTime = countdown;
    }
    return next;
}
