// How far the player is with what runs for a time: of the pass's levels, of a festival's furniture, or of the points
// for the last reward.
#pragma once
#include "engine/core/List.h"

struct EventProgress {
    std::string event;
    int period = 0;               // the next one begins anew
    int reached = 0, needed = 0;  // needed 0: there is no end
    bool isDaily = false;         // tomorrow it begins anew, in the same period
};
List<EventProgress> EventsUnderWay();
