// The logics of the timed events, by their tags. NOT THERE YET: nobody asks them, and the calendar never comes,
// unless a test says so.
#pragma once
#include "engine/core/Dict.h"
#include "engine/core/List.h"
#include "engine/core/Object.h"
#include "game/story/StoryRows.h"

class IEventHandle {
public:
    virtual ~IEventHandle() = default;
    virtual std::string ActivityTag() const = 0;
    virtual std::string GetTriggerStoryTiming(bool /*isEnterHome*/) const { return {}; }  // empty: no story is due
    virtual List<std::string> GetCorrectStoryTimings() const { return {}; }
    virtual bool CheckStoryTriggerEventPushDialog(const std::string& /*storyId*/) const { return true; }
    virtual bool IsEventRunning() const = 0;
    virtual int CurrentEventId() const = 0;
};

class VEventHelper {
public:
    static bool IsEventResReady(int /*eventId*/) { return true; }
    static inline Dict<std::string, Ref<IEventHandle>> handles;
    static void RegisterEventHandle(Ref<IEventHandle> handle) { handles[handle->ActivityTag()] = handle; }
    static inline bool isInitialized = false;
    static bool IsActivityAndCalenderInit() { return isInitialized; }
    static bool IsEventRunning(int /*eventId*/) { return false; }
    static bool IsEventRunning(const std::string& /*tag*/) { return false; }
    static List<StoryRow> GetUntriggeredStoryForEventHandle(int /*roomId*/, bool /*isEnterHome*/,
                                                            const std::string& /*activityTag*/, bool /*ignoreRes*/) {
        return {};
    }
};
