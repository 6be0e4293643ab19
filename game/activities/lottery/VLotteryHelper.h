// The gift-money lottery. NOT THERE YET: there is none, unless a test says so.
#pragma once
#include "game/activities/VCalenderEvent.h"

class VLotteryHelper {
public:
    static inline Shared<VCalenderEvent> event;
    static Shared<VCalenderEvent> GetLotteryEvent() { return event; }
};
