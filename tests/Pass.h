// World::Run in the longest frames that are still played whole: exact to a quarter of a second, and quick. Where frames
// are measured (tests/journeys/FrameWatch.h) they are as long as a player's.
#pragma once
#include "engine/scene/World.h"

inline void Pass(double seconds) {
    static const double frame = std::getenv("FRAMES") ? 1 / 60.0 : 0.25;
    for (; seconds >= frame; seconds -= frame) World::Frame(frame);
    if (seconds > 0) World::Frame(seconds);
}

// Without a frame, as when the phone sleeps or the game is closed.
inline void SkipTime(double seconds) {
    Clock::SetUtc(Clock::Utc().AddSeconds(seconds));
    Clock::upTime += seconds;
}
