#pragma once
#include <string>

// Takes the player into a room that he has; false, with a tip if wanted, while it is still downloaded.
bool GoToFestivalRoom(int roomId, bool tipIfMissing);
// "剩余的雪花": what a festival's currency is called.
std::string FestivalCurrencyName(const std::string& festivalId);
