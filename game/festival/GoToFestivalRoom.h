#pragma once

// Takes the player into a room that he has; false, with a tip if wanted, while it is still downloaded.
bool GoToFestivalRoom(int roomId, bool tipIfMissing);
