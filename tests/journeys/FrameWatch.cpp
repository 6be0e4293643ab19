#include "tests/journeys/FrameWatch.h"

#include <unistd.h>

#include <thread>

#include "engine/audio/Speaker.h"
#include "engine/data/Record.h"
#include "engine/host/Host.h"
#include "engine/io/Files.h"
#include "engine/scene/Binder.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Spares.h"
#include "engine/view/Device.h"
#include "engine/view/Painters.h"
#include "game/ui/VUIManager.h"
#include "standin/server/Transport.h"
#include "tests/journeys/Sampler.h"

#if __has_include(<valgrind/callgrind.h>)
#include <valgrind/callgrind.h>
#else
#define CALLGRIND_START_INSTRUMENTATION
#define CALLGRIND_ZERO_STATS
#define CALLGRIND_DUMP_STATS_AT(text)
#define CALLGRIND_STOP_INSTRUMENTATION
#endif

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

// On a phone the next frame comes so much later that they are done.
static void waitForOthers() {
    while (Painters::AreBusy() || network->IsAnswering()) std::this_thread::yield();
}

static std::string dialogInFront() {
    const Ref<VGameDialogBase> top = VUIManager::GetTop();
    return top ? top->object->name : "no dialog";
}

// A busy machine makes times longer, but not what is done: a file for each frame, with the calls and their
// instructions.
static void countInstructions(const char* range) {
    static int first = 0, last = 0, frame = 0;
    static int pieces = 0;     // of templates made ahead in this frame
    static std::string title;  // callgrind reads it only after the call that passes it
    std::sscanf(range, "%d-%d", &first, &last);
    Spares::isCalm = [] { return pieces++ < 3; };  // as on a quiet machine: here the clock would allow none
    engine::Engine::get().watcher = [](bool begins) {
        frame += begins;
        pieces = 0;
        if (begins && frame >= first) {
            CALLGRIND_START_INSTRUMENTATION;
            CALLGRIND_ZERO_STATS;
        }
        if (begins) return;
        if (frame >= first) {
            title = Format("frame {0} {1}", frame, dialogInFront());
            CALLGRIND_DUMP_STATS_AT(title.c_str());
            CALLGRIND_STOP_INSTRUMENTATION;
        }
        if (frame == last) _exit(0);
        waitForOthers();
    };
}

void FrameWatch::Start(standin::Transport& server) {
    limit = std::strtod(std::getenv("FRAMES"), nullptr);
    network = &server;
    server.answersOnAThread = true;
    alarm(0);  // no time limit for this test, since painting takes long
    playAsInTheWindow();
    if (const char* range = std::getenv("COUNT")) return countInstructions(range);
    Sampler::Open();
    engine::Engine::get().watcher = [](bool begins) { begins ? Sampler::Begin() : FrameEnds(); };
}

void FrameWatch::FrameEnds() {
    const double time = Sampler::End();
    times.push_back(time);
    const std::string where = dialogInFront();
    longest[where] = std::max(longest[where], time);
    if (time > limit)
        std::printf("frame %d, %.1f ms, after %.0f s in %s: %s\n", times.Count(), time, Clock::realTime, where.c_str(),
                    Sampler::WhatItDid().c_str());
    waitForOthers();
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
