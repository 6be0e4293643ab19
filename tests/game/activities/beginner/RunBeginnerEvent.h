// A beginner event for the tests of other features: the one place that knows how one comes to run.
#pragma once
#include "game/activities/beginner/VBeginnerEventHelper.h"

inline void RunBeginnerEvent(int rowId, int endTime = -1) {
    VBeginnerEventHelper::runningEventId = rowId;
    VBeginnerEventHelper::endTime = endTime;
}
