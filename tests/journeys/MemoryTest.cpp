// Somebody who plays on and on, late in the game and with all its events. A line for each ten minutes tells what the
// game takes: it must not grow.
//   tools/memory 1        in the window, as players have it
//   tools/memory 12 blind
#include <malloc.h>
#include <unistd.h>

#include <thread>

#include "engine/audio/Speaker.h"
#include "engine/data/Record.h"
#include "engine/host/Host.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "engine/scene/Binder.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Spares.h"
#include "engine/view/Painters.h"
#include "engine/view/Pictures.h"
#include "game/debug/SamplePlayer.h"
#include "game/playerdata/EnergyData.h"
#include "standin/server/FestivalDates.h"
#include "tests/RealGame.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Monkey.h"

namespace {
constexpr double megabyte = 1e6;

double HeapNow() {
    const struct mallinfo2 heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / megabyte;
}

// "VmRSS", as players see it in their list of processes; "VmHWM", the most that it has been.
double Resident(const std::string& which) {
    for (const std::string& line : Split(Files::Read("/proc/self/status").value_or(""), '\n'))
        if (line.starts_with(which)) return std::strtod(line.c_str() + which.size() + 1, nullptr) * 1024 / megabyte;
    return 0;
}

int CountBelow(const SceneObject* object) {
    int count = 1 + static_cast<int>(object->Components().size());
    for (const SceneObject* child : engine::Engine::children(object)) count += CountBelow(child);
    return count;
}

class Memory : public RealGame {
protected:
    static constexpr int firstLevel = 50, lastLevel = 59;  // of those that he plays again and again
    static constexpr int measuresAnHour = 6;

    // As much as between two frames of a player's: this game runs faster, and their work would pile up.
    static void LeavePaintersTheirTime() {
        using Time = std::chrono::steady_clock;
        constexpr std::chrono::milliseconds frame(16);
        for (const auto end = Time::now() + frame; Painters::AreBusy() && Time::now() < end;)
            std::this_thread::sleep_for(std::chrono::microseconds(200));
    }

    // As fast as it can be shown, and with nothing that only tests keep.
    static void OpenWindow() {
        engine::checkRecords = false;
        engine::TemplateCheck::isWanted = false;
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        setenv("SDL_RENDER_VSYNC", "0", 1);
        Host::OpenWindow();
        Speaker::Open();
        World::Every(World::Render, [] {
            Application::targetFrameRate = 10000;
            Host::AwaitFrame();
            LeavePaintersTheirTime();
        });
    }

    // In the window the game does so by itself. Without it, the heap would grow whenever something opens for the first
    // time.
    static void CompileTemplates() {
        Spares::isCalm = [] { return true; };
        Spares::CompileAhead({"Match3", "Widgets", "Intro", "Story", "Dialogs", "Event", "Brand", "Festival", "Rooms",
                              "Pet", "Vehicles", "Reprompt", "Buttons", "Fades"});
        World::Frame();
    }

    // After a second of rest painters give back the memory that they no longer use.
    static void AwaitPainters() {
        if (!Painters::AreStarted()) return;
        while (Painters::AreBusy()) std::this_thread::yield();
        std::this_thread::sleep_for(std::chrono::milliseconds(1500));
    }

    // Pictures are kept up to a limit, so it is no matter how many there are at the moment.
    static void ForgetPictures() {
        constexpr int64_t manyMinutes = 100'000;  // frames
        Clock::frame += manyMinutes;
        Pictures::ForgetUnseen();
    }

    void WatchTheMost() {
        World::Every(World::Render, [this] {
            const double now = Resident("VmRSS");
            if (now <= most) return;
            most = now;
            seenWithTheMost = LiveLevel::Top();
        });
    }

    void PlayOn(double seconds) {
        Monkey monkey(++parts);
        monkey.isSomethingWrong = [] { return HasFailure(); };
        monkey.atTimes = [] {
            if (LiveLevel::Top() != "Main_Dialog") return;
            if (Player().GetLevel() > lastLevel) ReachLevel(firstLevel);
            Player().energyData->StuffUpEnergy();
        };
        monkey.Play(seconds);  // whether it gets stuck is no matter here
        std::erase_if(Log::lines, [](const std::string& line) { return line[0] != 'E'; });
    }

    unsigned parts = 0;
    double most = 0;
    std::string seenWithTheMost;
};
}  // namespace

TEST_F(Memory, DoesNotGrowFromHourToHour) {
    const char* hours = std::getenv("MEMORY_HOURS");
    if (!hours) GTEST_SKIP();
    alarm(0);
    Device().keepsCalls = false;
    const bool isSeen = std::getenv("DISPLAY");
    if (isSeen) {
        OpenWindow();
        WatchTheMost();
    }
    standin::DateFestivals(Server(), Clock::Utc().Unix());
    Server().settings.runsEverything = true;
    Start();
    if (!isSeen) CompileTemplates();
    SamplePlayer::BecomeOneAt(lastLevel);
    World::Run(5);

    const int all = static_cast<int>(std::lround(measuresAnHour * std::strtod(hours, nullptr)));
    List<double> heaps;
    while (heaps.Count() < all && !HasFailure()) {
        PlayOn(3600.0 / measuresAnHour);
        if (!isSeen) ForgetPictures();
        AwaitPainters();
        heaps.push_back(HeapNow());
        std::printf("%3d min: %.0f MB in %s, at most %.0f (%s); heap %.1f, %d objects\n",
                    60 / measuresAnHour * heaps.Count(), Resident("VmRSS"), LiveLevel::Top().c_str(), Resident("VmHWM"),
                    seenWithTheMost.c_str(), heaps.back(), CountBelow(engine::Engine::get().top));
        std::fflush(stdout);
        EXPECT_LT(Resident("VmRSS"), 300);
    }
    if (isSeen) return Host::Close();

    // The heap differs from screen to screen, so the smallest measures are compared: at some time each part of the play
    // comes by the screens that need least. It may grow until all that is offered has been open once.
    constexpr int settled = 3 * measuresAnHour;
    constexpr double allowance = 3;  // MB
    if (heaps.Count() < settled + 2 * measuresAnHour) return;
    const auto middle = heaps.begin() + (heaps.Count() + settled) / 2;
    EXPECT_LT(*std::min_element(middle, heaps.end()), *std::min_element(heaps.begin() + settled, middle) + allowance);
}
