// Festivals for the tests of other features: the one place that knows how one comes to run.
// Times are the game's, whose dates the table has.
#pragma once
#include "game/runtime/Clocks.h"

void RunFestival(const std::string& id, GameDate start, GameDate end);
void RunFestival(const std::string& id, double secondsLeft = 12 * 86400);  // it has just begun
void AnnounceFestival(const std::string& id);
void RunFestivalOvertime(const std::string& id, bool isBought = false);
void EndFestival();                                        // also its overtime and an announced one
void DateFestival(const std::string& id, GameDate start);  // one that is long over

void SetFestivalLoaded(bool isLoaded);
// The room becomes one of "moon", which is over: what he lacks of its currency 501 costs gems.
void SellForFestivalCurrency(int roomId, const std::string& gemsForOne);
