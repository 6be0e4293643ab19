// What main.cpp explains, each with so many plays. False when something has failed.
#pragma once

bool PrintTheRoad(int players);
bool PrintHelp(int plays);
bool PrintRates(int plays);
bool PrintWeeks(int plays);
bool PrintContests(int plays);
