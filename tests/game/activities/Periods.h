#pragma once
#include "game/activities/VCalenderEvent.h"
#include "game/playerdata/VUserData.h"

// For tests without a server: the player's calendar holds just this period for the row, to the second.
inline void SetPeriod(int eventId, GameDate start, GameDate end) {
    VCalenderData& calendar = *VUserData::Current()->calenderData;
    calendar.DebugEndEvent(eventId);
    VCalenderEvent definition;
    definition.eventId = eventId;
    definition.dateStart = start;
    definition.dateEnd = end;
    calendar.RunEvent(definition);
    calendar.GetRunningEvent(eventId)->dateStartTime = start;
    calendar.GetRunningEvent(eventId)->dateEndTime = end;
}
