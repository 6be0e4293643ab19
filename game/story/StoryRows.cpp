#include "game/story/StoryRows.h"

#include "game/story/VStoryTriggerType.h"

bool IsSpecialStory(StoryRow story) {
    return KindOf(story) == VStoryTriggerType::WeeklyOpen || KindOf(story) == VStoryTriggerType::ConstantWinOpen;
}
