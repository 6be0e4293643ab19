// May a story play? One that may not is not queued: its next occasion finds it again.
#pragma once
#include "game/story/StoryRows.h"

namespace StoryConditions {
int CurrentRoomId();  // -1: he is in none of his own
bool IsInRoom(int roomId);
bool IsInHouse(int houseId);

bool StoryPrecondtionMatched(StoryRow story);
bool IsPreStoryPassed(StoryRow story);
bool CheckStoryRetriggerability(StoryRow story);  // marks a story that comes too late as passed
}  // namespace StoryConditions
