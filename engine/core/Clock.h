// All time of the game. The host steps it once a frame: from the device when somebody plays, by hand in a headless run
// or a test, which therefore never sleep.
#pragma once
#include "engine/core/DateTime.h"

class Clock {
public:
    // After an absence of the player, or a stall of the device, play and sound go on from there: they do not catch up.
    static constexpr double LongestFrame = 1 / 3.0;

    static inline double time = 0;      // game seconds: scaled, what animations and play run on
    static inline double realTime = 0;  // seconds since the start
    static inline double upTime = 0;    // seconds since the device booted
    static inline std::string boot;     // an id that is new each time the device boots; empty when it has none
    static inline float delta = 0;      // game seconds of this frame
    static inline float realDelta = 0;
    static inline float scale = 1;  // of game time
    static inline float fixedStep = 0.02f;
    static inline int64_t frame = 0;
    static inline int zone = 8 * 3600;  // seconds that the device's wall clock is ahead of UTC

    static DateTime Utc() { return started_.AddSeconds(realTime); }  // the device's date
    static DateTime Local() { return Utc().AddSeconds(zone); }
    static void SetUtc(DateTime now) { started_ = now.AddSeconds(-realTime); }
    static void Step(double seconds);
    static double FollowDevice();  // reads the device's clocks; the seconds since the last time

private:
    static inline DateTime started_ = DateTime::Of(2026, 1, 1);
};
