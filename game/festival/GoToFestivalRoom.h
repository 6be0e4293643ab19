#pragma once
#include <string>

// Takes the player into a room that he has; false, with a tip if wanted, while it is still downloaded.
bool GoToFestivalRoom(int roomId, bool tipIfMissing);
// Takes the player into the first room of a festival's house, unless he is in that house already.
void GoToFestivalHouse(const std::string& festivalId);
