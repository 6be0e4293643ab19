// Extra levels for the tests of other features: the one place that knows how their event comes to run.
#pragma once
#include "game/activities/extralevel/VExtraLevelHelper.h"

constexpr int EXTRA_LEVELS = 2521;  // the demo's event, by the first row of extra_level

inline void RunExtraLevels(bool runs = true, int eventId = EXTRA_LEVELS) {
    VExtraLevelData& record = *VExtraLevelHelper::EventData();
    record.Open(EventState::Open, record.EventId() != eventId, {.UniqueId = record.UniqueId() + 1, .EventId = eventId});
    if (!runs) record.Close();
}
