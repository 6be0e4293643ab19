// The road from the first level to the last, with all that the game knows of the player on his way.
#pragma once
#include "game/tables/defs/VTableM3Level.h"
#include "tools/levels/Playing.h"

Settings BeginOnTheRoad(const VTableM3Level::Entry& level);  // counts one more play of the level
// Answers whether he has won. `streak` is how many levels he has won in a row before.
bool PlayAsHeMeetsIt(const VTableM3Level::Entry& level, int seed, int streak, int strength, const Look& look = {});
