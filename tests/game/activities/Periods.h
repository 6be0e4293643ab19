// For tests without a server: what its calendar would have told.
#pragma once
#include "game/runtime/Times.h"

// The row's only one in the player's calendar, to the second.
void SetPeriod(int eventId, GameDate start, GameDate end);

// Whatever no period holds is over from then on.
void LogInToEmptyCalendar();
