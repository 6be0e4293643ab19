#include "standin/server/Calendar.h"

#include "engine/core/DateTime.h"
#include "engine/data/Json.h"

namespace standin {
namespace {
constexpr int64_t SECONDS_OF_A_DAY = 86400, GAME_DAY_AHEAD_OF_UTC = 8 * 3600, DAYS_SENT_AHEAD = 35;

int64_t quotientRoundedDown(int64_t a, int64_t b) { return a / b - (a % b < 0 ? 1 : 0); }

int stampOfDay(int64_t day) {
    const DateTime date = DateTime::FromUnix(static_cast<double>(day * SECONDS_OF_A_DAY));
    return date.Year() * 10000 + date.Month() * 100 + date.Day();
}

int64_t dayZero(Exchange& exchange) { return DayZero(exchange.server, exchange.request.time); }

bool isLeftOut(const Json& line, int64_t start, int64_t end) {
    const Json& without = ChildOf(line, "without");
    return std::any_of(without.begin(), without.end(), [&](const Json& span) {
        return start < span[1].get<int64_t>() && span[0].get<int64_t>() < end;
    });
}

List<CalendarPeriod> periodsAhead(Exchange& exchange, const Json& line) {
    const Json& rows = ChildOf(line, "rows");
    const int64_t days = IntOf(line, "days");
    const bool hasPauses = !exchange.server.settings.runsEverything;
    const int64_t cycle = days + (hasPauses ? IntOf(line, "pause") : 0);
    if (rows.empty() || cycle < 1) return {};
    const int64_t rowCount = static_cast<int64_t>(rows.size());
    const int64_t first = IntOf(line, "first");
    const int64_t zero = dayZero(exchange);
    const int64_t today = GameDayOf(exchange.request) - zero;
    List<CalendarPeriod> periods;
    for (int64_t k = quotientRoundedDown(today - first, cycle); first + k * cycle <= today + DAYS_SENT_AHEAD; ++k) {
        const int64_t start = first + k * cycle, end = start + days;
        if (end <= today || (hasPauses && isLeftOut(line, start, end))) continue;
        const int row = rows[static_cast<size_t>(k - quotientRoundedDown(k, rowCount) * rowCount)].get<int>();
        periods.push_back({row, static_cast<int>(IntOf(line, "type")), zero + start, zero + end});
    }
    return periods;
}

void sendCalendar(Exchange& exchange) {
    Json definitions = Json::array();
    for (const Json& line : *exchange.server.settings.calendar)
        for (const CalendarPeriod& period : periodsAhead(exchange, line))
            definitions.push_back({{"event", period.row},
                                   {"start", stampOfDay(period.firstDay)},
                                   {"end", stampOfDay(period.endDay)},
                                   {"type", period.timeline}});
    exchange.reply["dyn_table_json"] = PrintJson({{"calendar_client", definitions}});
}

const Path dynamicTables{Service::game, "/v2/misc/get_dyn_tables", Caller::Anyone, sendCalendar};
}  // namespace

int64_t GameDayAt(int64_t time) { return (time + GAME_DAY_AHEAD_OF_UTC) / SECONDS_OF_A_DAY; }
int64_t GameDayOf(const Request& request) { return GameDayAt(request.time); }

int64_t DayZero(Server& server, int64_t now) {
    Json& kept = server.accounts.State("calendar");
    if (!kept.contains("dayZero")) {
        kept["dayZero"] = GameDayAt(now);
        server.accounts.Save();
    }
    return IntOf(kept, "dayZero");
}

int64_t CalendarPeriod::StartTime() const { return firstDay * SECONDS_OF_A_DAY - GAME_DAY_AHEAD_OF_UTC; }
int64_t CalendarPeriod::EndTime() const { return endDay * SECONDS_OF_A_DAY - GAME_DAY_AHEAD_OF_UTC; }

int64_t FirstMoment(Exchange& exchange) { return CalendarPeriod{.firstDay = dayZero(exchange)}.StartTime(); }

std::optional<CalendarPeriod> PresentPeriod(Exchange& exchange, const std::string& tag) {
    const auto periods = periodsAhead(exchange, ChildOf(*exchange.server.settings.calendar, tag.c_str()));
    if (periods.empty() || periods.front().firstDay > GameDayOf(exchange.request)) return {};
    return periods.front();
}
}  // namespace standin
