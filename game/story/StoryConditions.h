// May a story play? One that may not is not queued: its next occasion finds it again.
#pragma once
#include "game/story/StoryRows.h"

namespace StoryConditions {
int CurrentRoomId();  // of his own; -1: none
bool IsInRoom(int roomId);
bool IsInHouse(int houseId);

bool StoryPrecondtionMatched(StoryRow story);
bool IsPreStoryPassed(StoryRow story);
bool CheckStoryRetriggerability(StoryRow story);  // one that comes too late counts as passed from now on
}  // namespace StoryConditions
