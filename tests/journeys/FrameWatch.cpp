#include "tests/journeys/FrameWatch.h"

#include <unistd.h>

#include <thread>

#include "engine/audio/Speaker.h"
#include "engine/data/Record.h"
#include "engine/host/Host.h"
#include "engine/io/Files.h"
#include "engine/scene/Engine.h"
#include "engine/view/Device.h"
#include "engine/view/Painters.h"
#include "game/ui/VUIManager.h"
#include "tests/journeys/Sampler.h"

static double limit = 0;  // milliseconds
static List<double> times;

bool FrameWatch::IsWanted() { return std::getenv("FRAMES"); }

static void playAsInTheWindow() {
    engine::checkRecords = false;
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Speaker::Open();
    Files::UseThread(true);
    if (std::getenv("WINDOW")) return Host::OpenWindow();  // at the pace of its screen
    Device::OpenMemory();
    Painters::Start();
    World::Every(World::Render, [] { Device::DrawWorld(); });
}

void FrameWatch::Start() {
    limit = std::strtod(std::getenv("FRAMES"), nullptr);
    alarm(0);  // painting takes its time
    playAsInTheWindow();
    Sampler::Open();
    engine::Engine::get().watcher = [](bool begins) { begins ? Sampler::Begin() : FrameEnds(); };
}

void FrameWatch::FrameEnds() {
    const double time = Sampler::End();
    times.push_back(time);
    if (time > limit) {
        const Ref<VGameDialogBase> top = VUIManager::GetTop();
        std::printf("frame %d, %.1f ms, after %.0f s in %s: %s\n", times.Count(), time, Clock::realTime,
                    top ? top->object->name.c_str() : "no dialog", Sampler::WhatItDid().c_str());
    }
    while (Painters::AreBusy()) std::this_thread::yield();  // the next frame would come later
}

void FrameWatch::Stop() {
    if (times.empty()) return;
    Speaker::Close();
    Device::Close();
    std::sort(times.begin(), times.end(), std::greater());
    std::printf("%zu frames: the longest %.1f ms; 99.9 %% take less than %.1f, half of them %.1f\n", times.size(),
                times[0], times[times.size() / 1000], times[times.size() / 2]);
}
