// Times whole frames, stepped and drawn, in milliseconds of the game's thread: whatever else the machine is doing.
#pragma once
#include <functional>

#include "engine/scene/World.h"
#include "engine/view/Device.h"

inline double milliseconds(clockid_t clock = CLOCK_THREAD_CPUTIME_ID) {
    timespec t{};
    clock_gettime(clock, &t);
    return static_cast<double>(t.tv_sec) * 1e3 + static_cast<double>(t.tv_nsec) / 1e6;
}

inline double median(List<double> all) {
    std::sort(all.begin(), all.end());
    return all[all.size() / 2];
}

// The time that a frame takes, with that of `before`, which brings about what is new in it.
inline double frame(const std::function<void()>& before = [] {}, clockid_t clock = CLOCK_THREAD_CPUTIME_ID) {
    double start = milliseconds(clock);
    before();
    World::Frame();
    Device::DrawWorld();
    return milliseconds(clock) - start;
}

// A picture to look at, when the environment names a place for it: SHOTS=folder.
inline void shot(const std::string& name) {
    if (const char* folder = std::getenv("SHOTS")) Device::Save(Format("{0}/{1}.png", folder, name));
}
