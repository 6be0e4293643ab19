// World::Run in the longest frames that are still played whole: exact to a quarter of a second, and quick.
#pragma once
#include "engine/scene/World.h"

inline void Pass(double seconds) {
    constexpr double frame = 0.25;
    for (; seconds >= frame; seconds -= frame) World::Frame(frame);
    if (seconds > 0) World::Frame(seconds);
}
