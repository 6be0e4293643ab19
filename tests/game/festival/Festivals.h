// Festivals for the tests of other features: the one place that knows how one comes to run.
// Times are the game's, whose dates the table has.
#pragma once
#include "game/runtime/Clocks.h"

void RunFestival(const std::string& id, GameDate start, GameDate end);
void RunFestival(const std::string& id, double secondsLeft = 12 * 86400);  // it has just begun
void AnnounceFestival(const std::string& id);
void RunFestivalOvertime(const std::string& id, bool isBought = false);
void EndFestival();                                        // ends all that run, are announced or in their overtime
void DateFestival(const std::string& id, GameDate start);  // only writes its ten days into the table

void SetFestivalLoaded(bool isLoaded);
// Makes the room one of the festival "moon", which is over: what he lacks of its currency 501 costs gems.
void SellForFestivalCurrency(int roomId, const std::string& gemsForOne);
