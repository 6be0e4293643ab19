// The calendar of timed events, computed at each request, so that they run on whatever date the game is started.
// Settings::calendar has a line for each tag. Its period k starts first + k * (days + pause) days after day 0, for a
// negative k too, and takes the line's rows in turn. One that touches a span of days in "without" is left out:
// [[0, 14]] keeps the first two weeks free. Day 0 is the game day of the first start.
#pragma once
#include "standin/server/Server.h"

namespace standin {
struct CalendarPeriod {
    int row = 0, timeline = 0;
    int64_t firstDay = 0, endDay = 0;  // game days since 1970; it is over when its end day begins

    int64_t StartTime() const;  // seconds since 1970
    int64_t EndTime() const;
};

// Day 0, in game days since 1970. It is kept, since the starts of periods are their ids in the players' saves.
int64_t DayZero(Server& server, int64_t now);
int64_t GameDayAt(int64_t time);  // since 1970
int64_t GameDayOf(const Request& request);
int64_t FirstMoment(Exchange& exchange);  // of day 0, in seconds since 1970

// For the paths that tell schedules. None in a pause, and for a tag without a line.
std::optional<CalendarPeriod> PresentPeriod(Exchange& exchange, const std::string& tag);
}  // namespace standin
