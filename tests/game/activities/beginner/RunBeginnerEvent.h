// A beginner event for the tests of other features: the one place that knows how one comes to run.
// An end can be given for a row without a last_time: such an event is said to end when it starts.
#pragma once
#include "game/activities/beginner/VBeginnerEventData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"

inline void RunBeginnerEvent(int rowId, StableTime endTime = StableTime(-1)) {
    if (auto feature = VGameRuntime::Feature())
        const_cast<VTableFeature::Entry&>(*feature).BeginnerEventOpen = 0;
    else
        Fill(VTableManager::GetFeature(), {{{"ID_ID", "1"}}});
    VBeginnerEventData& events = *VUserData::Current()->beginnerEventData;
    events.ResetStatus();
    events.OpenBeginnerEvent(rowId);
    if (endTime > 0) events.SetCurrentEventStartTime(endTime);
}
