// A player of the real game in one of the palace's side games, whose event runs alone.
#pragma once
#include "tests/game/activities/OnTheCalendar.h"

struct InASideGame : OnTheCalendar {
    InASideGame(const std::string& tag, const List<int>& rows, int days, int pause, int level);
};
