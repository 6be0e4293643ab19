// The timed events. NOT THERE YET: none runs, unless a test says so.
#pragma once
#include "engine/core/Dict.h"
#include "game/story/StoryRows.h"

class VActivityHelper {
public:
    static inline Dict<std::string, int> running;  // by tag
    static int GetRunningActivitiesWithTag(const std::string& tag) { return running.Get(tag, -1); }
    static inline Dict<std::string, int> announced, uniqueIds, startCountdowns, endCountdowns;
    static int GetPreNoticingActivityWithTag(const std::string& tag) { return announced.Get(tag, -1); }
    static int GetLoopActivityUniqueId(const std::string& tag) { return uniqueIds.Get(tag, -1); }
    static int GetActivityStartCountdown(const std::string& tag) { return startCountdowns.Get(tag, INT32_MAX); }
    static int GetActivityEndCountdown(const std::string& tag) { return endCountdowns.Get(tag); }
    static bool IsActivityUnlock(const std::string& tag) { return running.Has(tag) || announced.Has(tag); }
    static inline bool IsInitialized = false;
    static List<int> CurrentActivities(bool /*includePrenotice*/) {
        List<int> ids;
        for (auto& [tag, id] : running) ids.push_back(id);
        return ids;
    }
    static List<int> GetRunningActivities() { return CurrentActivities(false); }
    static List<StoryRow> GetUntriggeredStoryForRunningActivity(int /*roomId*/) { return {}; }
};
