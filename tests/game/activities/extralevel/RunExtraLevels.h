// Extra levels for the tests of other features: the one place that knows how their event comes to run.
#pragma once
#include "game/activities/extralevel/VExtraLevelHelper.h"

// By the first row of its table. Without an event the levels can be looked at, but not played.
inline void RunExtraLevels(int eventId) {
    VExtraLevelHelper::entry = VTableManager::GetExtraLevelByID(1);
    VExtraLevelHelper::runningEventId = eventId;
}
