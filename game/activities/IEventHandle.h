// A timed event's logic, as stories, tutorials and other features see it through the VEventHelper.
#pragma once
#include "game/story/StoryTimingData.h"

class IEventHandle {
public:
    virtual ~IEventHandle() = default;
    virtual std::string ActivityTag() const = 0;
    virtual bool IsEventRunning() const = 0;
    virtual int CurrentEventId() const = 0;

    // The moment of its stories that is due now.
    virtual std::optional<StoryTimingData> GetTriggerStoryTiming(bool /*isEnterHome*/) const { return {}; }
    // All moments that belong to its present state.
    virtual List<StoryTimingData> GetCorrectStoryTimings() const { return {}; }
    // Whether the event's dialog may open after that story.
    virtual bool CheckStoryTriggerEventPushDialog(const std::string& /*storyId*/) const { return true; }
};
