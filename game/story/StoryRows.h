// What the numbers in the tables story and story_content mean.
#pragma once
#include "game/story/StoryTypes.h"
#include "game/tables/defs/VTableStory.h"
#include "game/tables/defs/VTableStoryContent.h"

using StoryRow = Row<VTableStory::Entry>;
using StepRow = Row<VTableStoryContent::Entry>;

enum class StoryPage { Talk, Scene, Choice, Phone, PhoneCall, Silent, Narration, Blueprint, ChoiceHub };

// What follows a story, or one of its options.
struct StoryEffect {
    enum Kind { None, Story, Tutorial, Dialog, Item, Items };  // the last is written "item_count"
    int kind = None;
    std::string param;
};

inline VStoryTriggerType KindOf(StoryRow story) { return static_cast<VStoryTriggerType>(story->Trigger); }
inline StoryPage PageOf(StepRow step) { return static_cast<StoryPage>(step->Type); }

inline StoryEffect NextEventOf(StoryRow story, int index) {
    return {story->GetNextEventTypeByIndex(index), story->GetNextEventParamByIndex(index)};
}

inline List<StoryEffect> NextEventsOf(StoryRow story) {  // up to the first gap
    List<StoryEffect> events;
    while (story->GetNextEventTypeByIndex(events.Count()) > 0) events.push_back(NextEventOf(story, events.Count()));
    return events;
}

inline StoryEffect OptionOf(StepRow step, int option) {  // options count from 1
    return {step->GetOptionTypeByIndex(option - 1), step->GetOptionParamByIndex(option - 1)};
}

// Such a story has a button that skips it, and is skipped with the one before it. Any other plays after a skipped one.
inline bool IsSkippedAlong(StoryRow story) { return story->SkipType == 1; }

// A special story plays over the dialog of its feature, and begins again whenever that opens.
bool IsSpecialStory(StoryRow story);
