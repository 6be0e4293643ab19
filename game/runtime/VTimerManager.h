// Timers for those that may be gone before they end. A component's own timers are Repeat and Delay.
#pragma once
#include "game/runtime/Singleton.h"

namespace VelSDK {
using LoopedCallback = RoutineHandle;

class VTimerManager : public Singleton<VTimerManager> {
public:
    // Every so many seconds of real time, for the first time after that long, until the action answers true.
    LoopedCallback ScheduleTimedCallback(double interval, Lasting auto action) {
        return Repeat(interval, std::move(action));
    }
    void ScheduleCallback(Callback<> action) { Delay(0, std::move(action)); }  // in the next frame
};
}  // namespace VelSDK
