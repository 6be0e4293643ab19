// An event as the server's calendar has it. NOT THERE YET: its type and its hours.
#pragma once
#include "engine/core/DateTime.h"

class VCalenderEvent {
public:
    int eventId = 0;              // a row of the table event
    DateTime dateStart, dateEnd;  // in the refresh frame
};
