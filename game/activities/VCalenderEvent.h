// A line of the server's calendar: a row of the table event runs from dateStart until just before dateEnd.
#pragma once
#include "game/activities/VCalenderData.h"
#include "game/runtime/Clocks.h"

class VCalenderEvent {
public:
    bool LoadFromJSON(const Json& json);  // false when it lacks what it needs
    void InitTour(int id, int timeline, ServerTime from, ServerTime to, std::string label = {});
    void Sync(const VCalenderData::Event& runningEvent);
    bool Covers(GameDate now) const { return dateStart <= now && now < dateEnd; }

    int eventId = 0;
    int type = 0;            // its timeline, on which one period runs at a time; 0: none
    int start = 0, end = 0;  // 20240309
    GameDate dateStart, dateEnd;
    bool triggered = false;  // it has had its one chance to start
    int startHour = 0, endHour = 0;
    std::string period;  // the server's name for it

private:
    void SetWindow(GameDate from, GameDate to);
};
