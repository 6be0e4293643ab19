// Each frame is drawn as a player sees it, and what one orders is painted before the next.
#pragma once
#include <thread>

#include "engine/view/Device.h"
#include "engine/view/Painters.h"

struct AsInAWindow {
    AsInAWindow() {
        Device::OpenMemory();
        Painters::Start();
        World::Every(World::Render, [] {
            Device::DrawWorld();
            while (Painters::AreBusy()) std::this_thread::yield();
        });
    }
    ~AsInAWindow() { Device::Close(); }
};
