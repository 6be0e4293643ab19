// Starts the game.  nookly [--headless] [--seconds N] [--content FOLDER] [--data FOLDER]
#include <cstdio>
#include <cstring>
#include <random>
#include <thread>

#include "engine/audio/Speaker.h"
#include "engine/core/Log.h"
#include "engine/core/Number.h"
#include "engine/core/Random.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/io/Store.h"
#include "engine/scene/Application.h"
#include "engine/scene/World.h"
#include "game/runtime/VGameConfig.h"

struct Options {
    bool headless = false;
    double seconds = 0;  // of the game; 0 runs until somebody quits
};

static bool read(int argc, char** argv, Options& o) {
    for (int i = 1; i < argc; ++i) {
        std::string name = argv[i], value = i + 1 < argc ? argv[i + 1] : "";
        if (name == "--headless") {
            o.headless = true;
            continue;
        }
        if (value.empty()) return false;
        ++i;
        if (name == "--seconds" && TryParse(value, o.seconds)) continue;
        if (name == "--content")
            Resources::SetFolder(value);
        else if (name == "--data")
            Files::SetDataFolder(value);
        else
            return false;
    }
    return true;
}

static void frame(const Options& o) {
    constexpr double step = 1 / 60.0;
    if (o.headless) return World::Frame(step);
    World::Frame(Clock::FollowDevice());
    std::this_thread::sleep_for(std::chrono::duration<double>(1.0 / Application::targetFrameRate));
}

int main(int argc, char** argv) {
    Options options;
    if (!read(argc, argv, options)) {
        std::fputs("usage: nookly [--headless] [--seconds N] [--content FOLDER] [--data FOLDER]\n", stderr);
        return 2;
    }
    if (!options.headless) Random::Seed(static_cast<int>(std::random_device()()));  // headless runs repeat themselves
    VGameConfig::Load();
    if (!options.headless) Speaker::Open();
    while (!Application::IsQuitting() && (options.seconds <= 0 || Clock::realTime < options.seconds)) frame(options);
    Application::quitting();
    World::Reset();
    Preferences.Save();
    Secrets.Save();
    return Log::errors > 0;
}
