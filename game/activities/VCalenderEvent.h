// A line of the server's calendar: a row of the table event runs from dateStart until just before dateEnd.
#pragma once
#include "game/activities/VCalenderData.h"
#include "game/runtime/VTimeUtils.h"

class VCalenderEvent {
public:
    bool LoadFromJSON(const Json& json);  // false when it lacks what it needs
    void InitTour(int id, int timeline, ServerTime from, ServerTime to, std::string label = {});
    void Sync(const VCalenderData::Event& runningEvent);
    bool Covers(GameDate now) const { return dateStart <= now && now < dateEnd; }
    int start() const { return VTimeUtils::TimeToDateInt(dateStart); }  // a day, as 20240309
    int end() const { return VTimeUtils::TimeToDateInt(dateEnd); }
    int startHour() const { return dateStart.Hour(); }
    int endHour() const { return dateEnd.Hour(); }

    int eventId = 0;
    int type = 0;  // its timeline, on which one period runs at a time; 0: none
    GameDate dateStart, dateEnd;
    bool triggered = false;  // it has had its one chance to start
    std::string period;      // the server's name for it
};
