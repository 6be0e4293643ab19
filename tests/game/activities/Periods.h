// For tests without a server: what its calendar would have told.
#pragma once
#include "game/runtime/Times.h"

// Gives the row this period, to the second, in place of any other.
void SetPeriod(int eventId, GameDate start, GameDate end);

// For three days from now. All other events end.
void RunOnly(int eventId);

// The calendar has come and is empty: whatever event has no period from SetPeriod is over.
void LogInToEmptyCalendar();
