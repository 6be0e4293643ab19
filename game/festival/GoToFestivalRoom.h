#pragma once
#include <string>

// Takes the player into a room that he has; false, with a tip if wanted, while it is still downloaded.
bool GoToFestivalRoom(int roomId, bool tipIfMissing);
// Into the first room of its house, unless he is in one of them.
void GoToFestivalHouse(const std::string& festivalId);
