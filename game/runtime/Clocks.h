// Which clock is for what. Each has a type, so that times of two of them are never compared by mistake:
//
//   ServerTime::Now()   the server's; until the first login the phone's      what begins and ends for everybody
//   StableTime::Now()   between reboots no change of the date moves it       what comes back while he is away: energy
//   PhoneTime::Now()    the phone's, be it right or wrong                    what it shows by itself: offers, reminders
//
//   GameDate::Now()     the server's date as the tables write theirs, in UTC+8; at its midnight the game's day turns
//   LocalDate::Now()    the phone's date, in the zone where he is
//
//   SAVED(StableTime, _cooledDown);                     in files and messages a time is its seconds since 1970
//   _cooledDown = StableTime::Now() + pause;
//   int left = _cooledDown - StableTime::Now();
//   LocalDate::Of(_cooledDown).Text("HH:mm");           Of(...) is how one becomes another
//
// Until the login a wrong date of the phone can be in each of them:
//
//   what comes to him (energy, a free spin, a new day's quests)    any of them, as it stands
//   what ends, expires, is thrown away or begins anew              the same, but only while Clocks::AreCertain()
//   a new day since a date that was noted                          Clocks::IsLaterDay(noted, now)
//   what a table gives so many seconds: a pause, an offer          Clocks::LeftOf(seconds, end - now)
#pragma once
#include "game/runtime/Times.h"

namespace Clocks {
bool AreCertain();         // the server has told the time in this run; or it never has, and nothing better is known
bool IsDeviceDateRight();  // to a day: many a device is set to another zone

// What was noted under a wrong date would last until that date. With these it never does.
template <class Zone> bool IsLaterDay(DateIn<Zone> noted, DateIn<Zone> now) {
    const bool isNotedDayToCome = now.Date() < noted.Date();
    return now.Date() > noted.Date() || (isNotedDayToCome && AreCertain());
}
int LeftOf(int seconds, double secondsUntilEnd);  // 0: it is over, or would last longer than it can
}  // namespace Clocks
