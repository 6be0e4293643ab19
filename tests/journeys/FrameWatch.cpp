#include "tests/journeys/FrameWatch.h"

#include <unistd.h>

#include <thread>

#include "engine/audio/Speaker.h"
#include "engine/data/Record.h"
#include "engine/io/Files.h"
#include "engine/scene/Engine.h"
#include "engine/view/Device.h"
#include "engine/view/Painters.h"
#include "game/ui/VUIManager.h"
#include "tests/journeys/Sampler.h"

namespace {
struct SlowFrames {
    int count = 0;
    double longest = 0;
    std::string what, where;
};
}  // namespace

static double limit = 0;  // milliseconds
static List<double> times;
static Dict<std::string, SlowFrames> slow;  // by what they did, without its shares

static void keepSlow(double time) {
    const std::string what = Sampler::WhatItDid();
    std::string kind = what;
    std::erase_if(kind, [](char c) { return std::isdigit(c); });
    SlowFrames& alike = slow[kind];
    ++alike.count;
    if (time < alike.longest) return;
    const Ref<VGameDialogBase> top = VUIManager::GetTop();
    alike.longest = time;
    alike.what = what;
    alike.where = Format("after {0:F0} s, in {1}", Clock::realTime, top ? top->object->name : "no dialog");
}

bool FrameWatch::IsWanted() { return std::getenv("FRAMES"); }

static void playAsInTheWindow() {
    engine::checkRecords = false;
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Speaker::Open();
    Files::UseThread(true);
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
    if (time > limit) keepSlow(time);
    while (Painters::AreBusy()) std::this_thread::yield();  // the next frame would come later
}

void FrameWatch::Stop() {
    if (times.empty()) return;
    Speaker::Close();
    Device::Close();
    std::sort(times.begin(), times.end(), std::greater());
    const auto over = std::count_if(times.begin(), times.end(), [](double time) { return time > limit; });
    std::printf("%zu frames, %td over %.0f ms; 99.9 %% took less than %.1f ms, half of them %.1f; the longest:",
                times.size(), over, limit, times[times.size() / 1000], times[times.size() / 2]);
    for (size_t i = 0; i < std::min<size_t>(times.size(), 8); ++i) std::printf(" %.1f", times[i]);
    std::printf("\n");
    for (auto& [kind, frames] : slow)
        std::printf("%d times up to %.1f ms, %s: %s\n", frames.count, frames.longest, frames.where.c_str(),
                    frames.what.c_str());
}
