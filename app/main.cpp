// Starts the game.
#include <cstdio>
#include <filesystem>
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
#include "engine/io/WebRequest.h"
#include "engine/scene/Application.h"
#include "engine/scene/Binder.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/view/Screen.h"
#include "game/debug/DebugTools.h"
#include "game/platform/VPlatformUtils.h"
#include "game/platform/VelSDK_Connector.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "game/runtime/VGameConfig.h"
#include "standin/StandIns.h"
#include "standin/device/Device.h"
#include "standin/device/PhoneScreen.h"
#include "standin/server/FestivalDates.h"
#include "standin/server/Transport.h"

static constexpr auto usage = R"(usage: nookly [option ...]
  --editor            the level editor in place of the game
  --debug             with the testers' panel, the whole log and a save of its own
  --level N           with --debug: as somebody who comes to level N; beyond the last one he has won them all
  --headless          without a window, and without waiting for the game's time to pass
  --seconds N         ends after so many seconds of the game
  --shot FILE.png     writes a picture of the last frame
  --tap SECONDS,X,Y   touches the canvas (1920 x 1080, from the lower left corner); may stand several times
  --screen W,H,NOTCH  as on a phone with so many pixels, and so many of them beside a notch: 2340,1080,90 or 2048,1536
  --content FOLDER    tables, levels and templates; else those of the project
  --data FOLDER       where the save lies; else ~/.local/share/nookly, or nookly-debug beside it
  --verbose           shows the whole log, not only warnings and errors
  --help
)";

struct Tap {
    double seconds;
    Vector2 at;  // in pixels of the canvas, from its lower left corner
};
struct Options {
    bool headless = false, verbose = false, help = false;
    bool editor = false, debug = false;
    int level = 0;
    double seconds = 0;               // of the game; 0 runs until somebody quits
    std::string content, data, shot;  // absolute paths, as the game moves to the project's folder
    List<Tap> taps;
    std::optional<standin::PhoneScreen> screen;  // else the window's own
};

static bool readTap(const std::string& text, Options& options) {
    List<std::string> parts = Split(text, ',');
    Tap tap{};
    if (parts.size() != 3 || !TryParse(parts[0], tap.seconds) || !TryParse(parts[1], tap.at.x) ||
        !TryParse(parts[2], tap.at.y))
        return false;
    options.taps.push_back(tap);
    return true;
}

static bool readSwitch(const std::string& name, Options& options) {
    bool* found = name == "--headless"  ? &options.headless
                  : name == "--editor"  ? &options.editor
                  : name == "--debug"   ? &options.debug
                  : name == "--verbose" ? &options.verbose
                  : name == "--help"    ? &options.help
                                        : nullptr;
    if (found) *found = true;
    return found;
}

static bool readPath(const std::string& name, const std::string& value, Options& options) {
    std::string* found = name == "--content" ? &options.content
                         : name == "--data"  ? &options.data
                         : name == "--shot"  ? &options.shot
                                             : nullptr;
    if (!found) throw Error("there is no option " + name);
    if (!value.empty()) *found = std::filesystem::absolute(value).string();
    return !value.empty();
}

static bool readValue(const std::string& name, const std::string& value, Options& options) {
    if (name == "--seconds") return TryParse(value, options.seconds) && options.seconds >= 0;
    if (name == "--level") return TryParse(value, options.level) && options.level > 0;
    if (name == "--tap") return readTap(value, options);
    if (name == "--screen") return (options.screen = standin::PhoneScreen::Read(value)).has_value();
    return readPath(name, value, options);
}

static Options readOptions(int argc, char** argv) {
    Options options;
    for (int i = 1; i < argc; ++i) {
        const std::string name = argv[i];
        if (readSwitch(name, options)) continue;
        const std::string value = ++i < argc ? argv[i] : "";
        if (!readValue(name, value, options)) throw Error(Format("\"{0}\" is no value for {1}", value, name));
    }
    if (options.level > 0 && !options.debug) throw Error("--level goes only with --debug");
    return options;
}

static void chooseFolders(const Options& options) {
    if (!options.content.empty()) Resources::SetFolder(options.content);
    if (!options.data.empty())
        Files::SetDataFolder(options.data);
    else if (options.debug)
        Files::SetDataFolder(Files::DataFolder() + "-debug");  // what testers do to clocks and balances stays there
}

// Content, fonts and pictures lie in the nearest folder above the program that has a package.json.
static void moveToProject() {
    std::error_code error;
    auto folder = std::filesystem::read_symlink("/proc/self/exe", error);
    while (folder.has_relative_path()) {
        folder = folder.parent_path();
        if (Files::Exists(folder / "package.json")) return std::filesystem::current_path(folder);
    }
}

static void checkSurroundings() {
    if (!Resources::Has("Scenes/Splash") || Resources::Below("Tables/0").empty())
        throw Error("the content folder is missing or was not built; start the game with ./run");
    if (!Files::Exists("node_modules/installed.json"))
        throw Error("the font and the pictures are missing; start the game with ./run");
    if (!Files::LockDataFolder()) throw Error("the game is already running with its data in " + Files::DataFolder());
}

static void frame(Options& options) {
    std::erase_if(options.taps, [](const Tap& tap) {
        if (Clock::realTime < tap.seconds) return false;
        Input::Feed(0, TouchPhase::Began, tap.at);
        Input::Feed(0, TouchPhase::Ended, tap.at);
        return true;
    });
    if (options.headless) return World::Frame(1 / 60.0);
    Host::AwaitFrame();
    World::Frame(Clock::FollowDevice());
}

static void openScreen(const Options& options, standin::Device& device) {
    if (options.screen) options.screen->PutInto(device);
    if (!options.headless)
        Host::OpenWindow();
    else if (!options.shot.empty())
        Host::OpenMemory();
    if (options.screen) Screen::pixels = options.screen->pixels;  // a desktop's window has fewer
    Screen::TakeSafeArea(VPlatformUtils::Instance().GetSafeArea());
}

static void play(Options options) {
    if (!options.headless) Random::Seed(static_cast<int>(std::random_device()()));  // headless runs repeat themselves
    VGameConfig::Load();
    const standin::StandIns standIns = standin::PutIn(options.headless);
    if (!options.headless) Clock::FollowDevice();
    // Without a window there are festivals only when the stand-in's settings ask for every event.
    const bool hasFestivals =
        standIns.transport && (!options.headless || standIns.transport->server.settings.runsEverything);
    if (hasFestivals) standin::DateFestivals(standIns.transport->server, Clock::Utc().Unix());
    openScreen(options, *standIns.device);
    if (!options.headless) {
        Speaker::Open();
        Files::UseThread(true);
    }
    game::controller::VelSDK_Connector::OnBeforeSceneLoadRuntimeMethod();
    VTrackingProviderLUX::Initialize();
    if (options.debug) DebugTools::OpenOnceLoaded(options.level);
    Scenes::Load(options.editor ? "Editor" : "Splash");
    while (!Application::IsQuitting() && (options.seconds <= 0 || Clock::realTime < options.seconds)) frame(options);
    if (!options.shot.empty()) Host::Shot(options.shot);
    Application::quitting();
    World::Reset();
    WebTransport::Use(nullptr);  // a save that the stand-in is taking is finished first
    Preferences.Save();
    Secrets.Save();
    Files::Flush();
    Host::Close();
}

int main(int argc, char** argv) {
    Options options;
    try {
        options = readOptions(argc, argv);
    } catch (const Error& error) {
        std::fprintf(stderr, "nookly: %s\n%s", error.what(), usage);
        return 2;
    }
    if (options.help) {
        std::fputs(usage, stdout);
        return 0;
    }
    Log::verbose = options.verbose || options.debug;
    engine::TemplateCheck::isWanted = options.debug;
    try {
        chooseFolders(options);
        moveToProject();
        checkSurroundings();
        play(options);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "nookly: %s\n", error.what());
        return 1;
    }
    std::fflush(stdout);
    std::quick_exit(Log::errors > 0);  // all is saved, and to give the memory back piece by piece takes a while
}
