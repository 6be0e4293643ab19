// Stories that belong to a timed event.
#pragma once
#include "game/runtime/GameUtils/Data.h"
#include "game/story/StoryRows.h"
#include "game/story/StoryTimingData.h"

inline int EventIdOf(StoryRow story) { return GameUtils::TryToConvertStringToInt(story->TriggerPara); }  // 0: none

inline StoryTiming TimingOf(StoryRow story) {
    return static_cast<StoryTiming>(GameUtils::TryToConvertStringToInt(story->Trigger2para));
}

// The player is home again: a story whose dialog he has missed may be told anew.
inline bool IsTimeToTellAnew(const PopDialogEvents::PopEnterOrExitCondition& e) {
    using enum VPopCondition;
    const bool isHome =
        e.condition == logged_in || e.condition == m3_pass || e.condition == m3_fail || e.condition == switch_room;
    return e.isEnter && isHome;
}
