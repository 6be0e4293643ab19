// The road from the first level to the last, with all that the game knows of the player on his way.
#pragma once
#include "game/tables/defs/VTableM3Level.h"
#include "tools/levels/Playing.h"

Settings BeginOnTheRoad(const VTableM3Level::Entry& level);  // one more play of it
// Whether he has won. With what a streak of so many wins places on the board.
bool PlayAsHeMeetsIt(const VTableM3Level::Entry& level, int seed, int streak, int strength, const Look& look = {});
