#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(StoryTiming, Invalid, Start, End, Finish)  // in the life of a timed event

// Tells which of a timed event's stories is due.
struct StoryTimingData {
    StoryTiming Timing = StoryTiming::Invalid;
    int EventId = 0;
    bool CheckResState = false;      // the story waits for the event's bundle
    bool IsForceResetStory = false;  // the story plays even when it was seen
};
