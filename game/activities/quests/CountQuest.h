// Says that the player has done what a daily quest counts. A finished one counts no further.
#pragma once
#include "game/activities/quests/VDailyTaskType.h"

void CountQuest(VDailyTaskType type, int count = 1);
