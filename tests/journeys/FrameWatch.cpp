#include "tests/journeys/FrameWatch.h"

#include <unistd.h>

#include <thread>

#include "engine/audio/Speaker.h"
#include "engine/data/Record.h"
#include "engine/host/Host.h"
#include "engine/io/Files.h"
#include "engine/scene/Binder.h"
#include "engine/scene/Engine.h"
#include "engine/view/Device.h"
#include "engine/view/Painters.h"
#include "game/ui/VUIManager.h"
#include "standin/server/Transport.h"
#include "tests/journeys/Sampler.h"

static double limit = 0;  // milliseconds
static List<double> times;
static std::map<std::string, double> longest;  // by the dialog in front at the frame's end
static standin::Transport* network = nullptr;

bool FrameWatch::IsWanted() { return std::getenv("FRAMES"); }

static void playAsInTheWindow() {
    engine::checkRecords = false;
    engine::TemplateCheck::isWanted = false;
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Speaker::Open();
    Files::UseThread(true);
    if (std::getenv("WINDOW")) return Host::OpenWindow();  // at the pace of its screen
    Device::OpenMemory();
    Painters::Start();
    World::Every(World::Render, [] { Device::DrawWorld(); });
}

void FrameWatch::Start(standin::Transport& server) {
    limit = std::strtod(std::getenv("FRAMES"), nullptr);
    network = &server;
    server.answersOnAThread = true;
    alarm(0);  // painting takes its time
    playAsInTheWindow();
    Sampler::Open();
    engine::Engine::get().watcher = [](bool begins) { begins ? Sampler::Begin() : FrameEnds(); };
}

void FrameWatch::FrameEnds() {
    const double time = Sampler::End();
    times.push_back(time);
    const Ref<VGameDialogBase> top = VUIManager::GetTop();
    const std::string where = top ? top->object->name : "no dialog";
    longest[where] = std::max(longest[where], time);
    if (time > limit)
        std::printf("frame %d, %.1f ms, after %.0f s in %s: %s\n", times.Count(), time, Clock::realTime, where.c_str(),
                    Sampler::WhatItDid().c_str());
    while (Painters::AreBusy() || network->IsAnswering()) std::this_thread::yield();  // the next frame would come later
}

void FrameWatch::Stop() {
    if (times.empty()) return;
    for (const auto& [where, time] : longest) std::printf("%5.1f ms at most in %s\n", time, where.c_str());
    Speaker::Close();
    Device::Close();
    std::sort(times.begin(), times.end(), std::greater());
    std::printf("%zu frames: the longest %.1f ms; 99.9 %% take less than %.1f, half of them %.1f\n", times.size(),
                times[0], times[times.size() / 1000], times[times.size() / 2]);
}
