#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(StoryTiming, Invalid, Start, End, Finish)  // in the life of a timed event

// Which of its stories a timed event is due.
struct StoryTimingData {
    StoryTiming Timing = StoryTiming::Invalid;
    int EventId = 0;
    bool CheckResState = false;      // only when the event's bundle is there
    bool IsForceResetStory = false;  // again, even when it was seen
};
