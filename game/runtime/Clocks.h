// Which clock is for what. `VTimeUtils` has three, and until the login a wrong date of the device can be in each of
// them.
//
//   what comes to him (energy, a free spin, a new day's quests)    any of them, as it stands
//   what ends, expires, is thrown away or begins anew              the same, but only while Clocks::AreCertain()
//   a new day since a date that was noted                          Clocks::IsLaterDay(noted, now)
//   what a table gives so many seconds: a pause, an offer          Clocks::LeftOf(seconds, end - now)
//
// Times of the server's clock are StableServerTime and GetNormalRefreshTime, whose date is the game's; what grows while
// he is away goes by GetLocalStableTime, and GetLocalNow is the device's wall clock.
#pragma once
#include "engine/core/DateTime.h"

namespace Clocks {
bool AreCertain();         // the server has told the time in this run; or it never has, and nothing better is known
bool IsDeviceDateRight();  // to a day: many a device is set to another zone

// What was noted under a wrong date would last until that date. With these it never does.
bool IsLaterDay(DateTime noted, DateTime now);    // a day that is yet to come counts as past, once that is certain
int LeftOf(int seconds, double secondsUntilEnd);  // 0: it is over, or would last longer than it can
}  // namespace Clocks
