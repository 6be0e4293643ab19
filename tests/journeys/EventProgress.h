// How far the player is with what runs for a time: of the points for its last reward, or of all its furniture.
#pragma once
#include "engine/core/List.h"

struct EventProgress {
    std::string event;
    int period = 0;               // the next one begins anew
    int reached = 0, needed = 0;  // needed 0: there is no end
    bool isDaily = false;         // tomorrow it begins anew, in the same period
};
List<EventProgress> EventsUnderWay();
