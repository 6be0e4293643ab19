// Starts the game.
#include <cstdio>
#include <cstring>
#include <random>

#include "engine/audio/Speaker.h"
#include "engine/core/Log.h"
#include "engine/core/Number.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/host/Host.h"
#include "engine/host/Input.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/io/Store.h"
#include "engine/scene/Application.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/runtime/VGameConfig.h"
#include "game/platform/VelSDK_Connector.h"
#include "standin/StandIns.h"
#include "engine/io/WebRequest.h"

static constexpr auto usage = R"(usage: nookly [option ...]
  --headless          without a window, and without waiting for the game's time to pass
  --seconds N         ends after so many seconds of the game
  --shot FILE.png     writes a picture of the last frame
  --tap SECONDS,X,Y   touches the canvas (1920 x 1080, from the lower left corner); may stand several times
  --content FOLDER    --data FOLDER
)";

struct Tap {
    double seconds;
    Vector2 at;  // in pixels of the canvas, from its lower left corner
};
struct Options {
    bool headless = false;
    double seconds = 0;  // of the game; 0 runs until somebody quits
    std::string shot;    // a picture of the last frame
    List<Tap> taps;
};

static bool readTap(const std::string& text, Options& o) {
    List<std::string> parts = Split(text, ',');
    Tap t{};
    if (parts.size() != 3 || !TryParse(parts[0], t.seconds) || !TryParse(parts[1], t.at.x) ||
        !TryParse(parts[2], t.at.y))
        return false;
    o.taps.push_back(t);
    return true;
}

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
        if (name == "--tap" && readTap(value, o)) continue;
        if (name == "--content")
            Resources::SetFolder(value);
        else if (name == "--data")
            Files::SetDataFolder(value);
        else if (name == "--shot")
            o.shot = value;
        else
            return false;
    }
    return true;
}

static void frame(Options& o) {
    std::erase_if(o.taps, [](const Tap& t) {
        if (Clock::realTime < t.seconds) return false;
        Input::Feed(0, TouchPhase::Began, t.at);
        Input::Feed(0, TouchPhase::Ended, t.at);
        return true;
    });
    if (o.headless) return World::Frame(1 / 60.0);
    Host::AwaitFrame();
    World::Frame(Clock::FollowDevice());
}

int main(int argc, char** argv) {
    Options options;
    if (!read(argc, argv, options)) {
        std::fputs(usage, stderr);
        return 2;
    }
    if (!options.headless) Random::Seed(static_cast<int>(std::random_device()()));  // headless runs repeat themselves
    VGameConfig::Load();
    standin::PutIn(options.headless);
    if (!options.headless) {
        Speaker::Open();
        Host::OpenWindow();
    } else if (!options.shot.empty()) {
        Host::OpenMemory();
    }
    game::controller::VelSDK_Connector::OnBeforeSceneLoadRuntimeMethod();
    Scenes::Load("Splash");
    while (!Application::IsQuitting() && (options.seconds <= 0 || Clock::realTime < options.seconds)) frame(options);
    if (!options.shot.empty()) Host::Shot(options.shot);
    Application::quitting();
    World::Reset();
    WebTransport::Use(nullptr);  // a save that the stand-in is taking is finished first
    Preferences.Save();
    Secrets.Save();
    Host::Close();
    return Log::errors > 0;
}
