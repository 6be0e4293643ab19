// The events of a new player's first days. NOT THERE YET: none runs, unless a test says so.
#pragma once
#include "game/activities/ActivityTypes.h"

class VBeginnerEventHelper {
public:
    static inline int runningEventId = -1;
    static int CurrentEventId() { return runningEventId; }
    static bool BeginnerEventsFinished() { return runningEventId < 0; }
    static auto CurrentRunningEvent() { return VTableManager::GetBeginnerEventByID(runningEventId); }
    static inline int endTime = -1;
    static inline int startTime = 0;
    static int GetEventUniqueId(int eventId, int /*idx*/ = 0) { return eventId == runningEventId ? startTime : 0; }
    static int GetCurrentEventEndTime() { return endTime; }
    static int GetCurrentEventStartTime() { return startTime; }
    static int GetCurrentEventCountdown() { return 0; }
    static bool IsBeginnerEventRunningForTag(const std::string& /*activityTag*/) { return false; }
    static VActivityState GetBeginnerEventState(int /*eventId*/) { return VActivityState::Expired; }
    static bool IsInBeginnerEventCd(const std::string& /*activityTag*/) { return false; }
};
