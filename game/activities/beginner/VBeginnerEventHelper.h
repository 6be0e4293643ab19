// The events of a new player's first days: one after the other, each in place of a timed event, which waits until then.
#pragma once
#include "game/activities/VActivityState.h"
#include "game/runtime/Clocks.h"
#include "game/tables/VTableManager.h"

class VBeginnerEventData;

class VBeginnerEventHelper {
public:
    using Entry = Row<VTableBeginnerEvent::Entry>;
    static VBeginnerEventData& BeginnerEventData();
    static bool SupportBeginnerEvent();  // the game has them; else it may have those of the VNewBeginnerEventHelper

    // ---- the one that runs. Times are on the stable clock ----
    static bool HasRunningBeginnerEvent() { return CurrentEventId() > 0; }
    static int CurrentEventId();  // -1: none
    static Entry CurrentRunningEvent();
    static bool IsBeginnerEventRunningForTag(const std::string& eventParam);
    static StableTime GetCurrentEventStartTime();
    static StableTime GetCurrentEventEndTime();  // -1: none runs; its start: it has no end
    static int GetCurrentEventCountdown();       // INT32_MAX: it has no end
    static int GetEventUniqueId(int eventId);    // 0: it does not run

    // ---- all of them ----
    static bool IsBeginnerEventFinished(int eventId);  // true also for one that is switched off, or is none
    static VActivityState GetBeginnerEventState(int eventId);
    static bool BeginnerEventStarted();
    static bool BeginnerEventsFinished();
    static int CountDay();              // of the player, from 1; a day begins at 5 in the morning
    static int GetNextBeginnerEvent();  // -1: none may begin now
    static bool IsVeteran();
    static bool IsRewardClaimed();
    static bool CanClaimReward();                                    // the chest at their end, once the last has begun
    static bool IsInBeginnerEventCd(const std::string& eventParam);  // ordinary events with that tag still wait
};
