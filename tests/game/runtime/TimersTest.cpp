#include <thread>

#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/RepeatAlsoHidden.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/UpdateTimer.h"
#include "game/runtime/VMainThreadRunner.h"
#include "game/runtime/VTimerManager.h"

namespace {
struct GameTimers : Game {
    Callback<> Note(std::string what) {
        return loose([this, what] { log += what + " "; });
    }
    std::string log;
};
struct Dialog : Runner {
    Routine Stage(std::string name, std::string* log) {
        co_await Seconds(1);
        *log += name + text + " ";
    }
    std::string text = "!";
};
}  // namespace

TEST_F(GameTimers, TheManagersTimersRunOnRealTime) {
    auto timers = VelSDK::VTimerManager::Instance();
    int ticks = 0;
    Clock::scale = 0;
    timers->ScheduleTimedCallback(1, loose([&] { return ++ticks == 3; }));
    auto neverHeard = loose([&] {
        ticks = 100;
        return false;
    });
    timers->ScheduleTimedCallback(1, neverHeard).Stop();
    timers->ScheduleCallback(Note("soon"));
    EXPECT_EQ(log, "");
    World::Frame();
    EXPECT_EQ(log, "soon ");
    World::Run(0.9);
    EXPECT_EQ(ticks, 0);
    World::Run(9);
    EXPECT_EQ(ticks, 3);
}

TEST_F(GameTimers, SomeGoOnWhileTheirComponentIsHidden) {
    auto owner = Add<Runner>();
    int ticks = 0;
    RepeatAlsoHidden(owner, 1, [&] {
        if (++ticks == 1) throw Error("bad tick");
    });
    RepeatAlsoHidden(owner, 1, [&] {
        log += "once ";
        return true;
    });
    owner->object->SetActive(false);
    World::Run(2.5);
    EXPECT_EQ(ticks, 2);
    EXPECT_EQ(log, "once ");
    EXPECT_TRUE(Logged("bad tick"));
    Destroy(owner->object);
    World::Run(2);
    EXPECT_EQ(ticks, 2);
}

TEST_F(GameTimers, RoutinesRunOnWhenTheirDialogIsGone) {
    auto dialog = Add<Dialog>();
    List<Routine> steps;
    for (auto name : {"a", "b"}) steps.push_back(dialog->Stage(name, &log));
    RoutineExtensions::Execute(std::move(steps), Note("done"));
    RoutineExtensions::Execute(dialog->Stage("late", &log), Note("done late"), 1.5);
    RoutineExtensions::DoUntil(Note("b is there"), loose([this] { return log.find('b') != log.npos; }));
    Destroy(dialog->object);
    World::Run(1.1);
    EXPECT_EQ(log, "a! ");
    World::Run(2);
    EXPECT_EQ(log, "a! b! done b is there late! done late ");
}

TEST_F(GameTimers, AnOwnerHasOneSafeDelay) {
    auto owner = Add<Runner>(), other = Add<Runner>();
    RoutineExtensions::DoSafeDelay(owner, Note("a"), 2);
    RoutineExtensions::DoSafeDelay(other, Note("other"), 2);
    World::Run(1);
    RoutineExtensions::DoSafeDelay(owner, Note("b"), 2);
    World::Run(1.5);
    EXPECT_EQ(log, "other ");
    EXPECT_TRUE(RoutineExtensions::TryStopRoutine(owner));
    EXPECT_FALSE(RoutineExtensions::TryStopRoutine(owner));
    RoutineExtensions::DoSafeDelay(owner, Note("c"), 2);
    Destroy(owner->object);
    World::Run(3);
    EXPECT_EQ(log, "other c ");
}

TEST_F(GameTimers, FakeProgressRisesToJustUnder1) {
    List<float> bar;
    bool done = false;
    auto start = [&] {
        bar.clear();
        RoutineExtensions::FakeProgress(2, loose([&](float p) { bar.push_back(p); }), loose([&] { return done; }));
    };
    start();
    EXPECT_EQ(bar, List<float>{0});
    World::Run(3);
    EXPECT_TRUE(std::is_sorted(bar.begin(), bar.end()));
    EXPECT_EQ(bar.back(), 0.99f);
    start();
    World::Run(1);
    done = true;
    World::Run(1);
    EXPECT_EQ(bar.back(), 1);
}

TEST_F(GameTimers, OtherThreadsHandOverToTheMainThread) {
    VMainThreadRunner::Init();
    VMainThreadRunner::CallInMainThread(Note("now"));
    std::thread([this] {
        for (auto name : {"a", "fails", "b"})
            VMainThreadRunner::CallInMainThread(loose([this, name] {
                log += name + std::string(" ");
                if (name == std::string("fails")) throw Error("no");
            }));
    }).join();
    EXPECT_EQ(log, "now ");
    World::Frame();
    EXPECT_EQ(log, "now a fails b ");
    EXPECT_TRUE(Logged("posted call: no"));
}

TEST_F(GameTimers, NamedWaitsStandStillWhilePaused) {
    UpdateTimer timer;
    EXPECT_FALSE(timer.OnUpdateTime(WaitType::Delay));
    timer.SetStartTime(WaitType::Delay, 2);
    Clock::time += 2;
    EXPECT_FALSE(timer.OnUpdateTime(WaitType::Delay));
    timer.TimePause(true);
    Clock::time += 5;
    EXPECT_FALSE(timer.OnUpdateTime(WaitType::Delay));
    timer.TimePause(false);
    EXPECT_FALSE(timer.OnUpdateTime(WaitType::Delay));
    Clock::time += 0.1;
    EXPECT_TRUE(timer.OnUpdateTime(WaitType::Delay));
    timer.ClearTimeValue(WaitType::Delay);
    EXPECT_FALSE(timer.OnUpdateTime(WaitType::Delay));
    timer.SetRandomStartTime(WaitType::HeartBeat, 2, 3);
    Clock::time += 1.9;
    EXPECT_FALSE(timer.OnUpdateTime(WaitType::HeartBeat));
    Clock::time += 1.2;
    EXPECT_TRUE(timer.OnUpdateTime(WaitType::HeartBeat));
}

TEST_F(Game, ATimerThatAnswersEndsWithItsErrorAndAPlainTickGoesOn) {
    int grants = 0, ticks = 0;
    auto host = Add<Runner>();
    host->Repeat(1, [&]() -> bool {
        ++grants;
        throw Error("no dialog");
    });
    host->Repeat(1, [&] {
        ++ticks;
        throw Error("no dialog");
    });
    World::Run(3.5);
    EXPECT_EQ(grants, 1);
    EXPECT_EQ(ticks, 3);
    EXPECT_TRUE(Logged("no dialog"));
}

TEST_F(Game, ATimerOnAHiddenObjectStartsWhenThatIsShown) {
    int ticks = 0;
    auto hidden = SceneObject::Make("dialog"), never = SceneObject::Make("never shown");
    for (auto& object : {hidden, never}) {
        object->SetActive(false);
        GameUtils::ScheduleTimedCallback(object, 1, loose([&] { ++ticks; }));
    }
    World::Run(5);
    Destroy(never);
    hidden->SetActive(true);
    World::Run(2.5);
    EXPECT_EQ(ticks, 2);
    hidden->SetActive(false);
    World::Run(2);
    EXPECT_EQ(ticks, 2);
}
