// The dates of festivals stand in a table, which the calendar does not move, and so do those of the palace's later
// chapters and of partners' campaigns. Here those tables are moved instead: their first day, 2020-01-01, becomes day 0
// of the calendar, so that there are festivals on whatever date the game is started.
//
// Call it once, before the tables are read, and in each run of a data folder or in none.
#pragma once
#include "standin/server/Server.h"

namespace standin {
void DateFestivals(Server& server, int64_t now);  // in seconds since 1970
}  // namespace standin
