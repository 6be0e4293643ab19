/*
 * Checks how routines, delays, repeats and fixed steps advance as World::Frame and World::Run move
 * the clock, and what becomes of them when their object is hidden, suspended or destroyed. Hiding
 * or destroying the host ends a routine, while suspending only holds it until the object is shown
 * again. The routines of Actor write to trace between their waits, so the text tells how far each
 * one has come.
 */
#include "engine/scene/Suspend.h"

namespace {
std::string trace;

// As a local of Outer it is destroyed with the coroutine's frame, so "clean " marks the moment at
// which that frame goes.
struct Cleanup {
    ~Cleanup() { trace += "clean "; }
};
struct Actor : Runner {
    Routine Inner(std::string name) {
        trace += name + " ";
        co_await NextFrame();
        trace += "out ";
    }
    Routine Outer() {
        Cleanup c;
        co_await Inner("in");
        trace += "after ";
        co_await Seconds(1);
        trace += "late ";
        co_await Until([this] { return ready; });
        trace += "ready ";
        co_await EndOfFrame();
        throw Error("over");
    }
    bool ready = false;
};
}  // namespace

TEST_F(Game, RoutinesWait) {
    auto actor = Add<Actor>();
    auto routine = actor->StartRoutine(actor->Outer());
    EXPECT_EQ(trace, "in ");  // the first step runs inside the start call
    World::Frame();
    EXPECT_EQ(trace, "in out after ");  // the outer one goes on in the same step
    World::Run(1.1);
    EXPECT_EQ(trace, "in out after late ");
    actor->ready = true;
    World::Frame();
    // The condition and the end of the frame both pass within this one call. Then the exception
    // ends the routine, and its locals are still destroyed.
    EXPECT_EQ(trace, "in out after late ready clean ");
    EXPECT_FALSE(routine.Running());
    EXPECT_TRUE(Logged("E routine: over"));
}

TEST_F(Game, RoutinesEndWithTheirHostAndCleanUp) {
    // Hiding the object, destroying it and stopping the routine by hand must each clean up at
    // once, without waiting for another frame.
    for (int way = 0; way < 3; ++way) {
        trace.clear();
        auto actor = Add<Actor>();
        auto routine = actor->StartRoutine(actor->Outer());
        World::Frame();
        if (way == 0) actor->object->SetActive(false);
        if (way == 1) Destroy(actor->object);
        if (way == 2) routine.Stop();
        EXPECT_EQ(trace, "in out after clean ");
        EXPECT_FALSE(routine.Running());
        World::Run(2);
    }
    auto off = Add<Actor>();
    off->object->SetActive(false);
    EXPECT_FALSE(off->StartRoutine(off->Outer()).Running());
    EXPECT_TRUE(Logged("its object is not active"));
}

TEST_F(Game, WhatBeginsOnASuspendedObjectIsSeenWhenItIsBack) {
    auto actor = Add<Actor>();
    // Keeps the later Until from being what holds the routine back.
    actor->ready = true;
    Suspend(actor->object);
    // On an active object the first step would run inside this call. Here even that step waits.
    actor->StartRoutine(actor->Outer());
    World::Run(2);
    EXPECT_EQ(trace, "") << "the answer came while it was covered";
    actor->object->SetActive(true);
    World::Frame();
    // The first frame runs the step that was held back, the second ends its NextFrame.
    World::Frame();
    EXPECT_EQ(trace, "in out after ");
    Suspend(actor->object);
    World::Run(5);
    EXPECT_EQ(trace, "in out after ");
    actor->object->SetActive(true);
    World::Frame();
    // The second that came due while suspended ends in the first frame. Until starts looking one
    // frame later, so "ready " is missing although its condition is true.
    EXPECT_EQ(trace, "in out after late ");
    Suspend(actor->object);
    Destroy(actor->object);
    World::Frame();
    // A routine that is held back is still cleaned up when its host is destroyed.
    EXPECT_EQ(trace, "in out after late clean ");
}

TEST_F(Game, DelaysRunOnGameTimeAndRepeatsOnRealTime) {
    auto host = Add<Runner>();
    int delayed = 0, ticks = 0;
    // Stops game time, so the delay of one second can't come due, while the repeat goes on.
    Clock::scale = 0;
    host->Delay(1, [&] { ++delayed; });
    host->Delay(0, [&] { trace += "next frame"; });
    host->Repeat(1, [&] { return ++ticks == 3; });
    World::Frame();
    EXPECT_EQ(trace, "next frame");
    World::Run(2.5);
    EXPECT_EQ(ticks, 2);
    EXPECT_EQ(delayed, 0);
    Clock::scale = 2;
    // At double speed this is 1.1 seconds of game time, just enough for the delay.
    World::Run(0.55);
    EXPECT_EQ(delayed, 1);
    World::Run(9);
    EXPECT_EQ(ticks, 3);  // true ended it
}

// Whether it is begun once, or each time that its object is shown.
TEST_F(Game, ARepeatRestsWhileItsObjectIsHidden) {
    struct Ticker : Runner {
        void Enabled() override {
            Repeat(1, [this] { ++ticksOfEnabled; });
        }
        void Start() override {
            Repeat(1, [this] { ++ticks; });
        }
        int ticks = 0, ticksOfEnabled = 0;
    };
    auto ticker = Add<Ticker>();
    World::Run(1.5);
    ticker->object->SetActive(false);
    World::Run(5);
    // The tick at 1 second is the only one, since hidden time brings none.
    EXPECT_EQ(ticker->ticks, 1);
    ticker->object->SetActive(true);
    World::Run(0.5);
    // The five hidden seconds are paid with a single tick, not with five.
    EXPECT_EQ(ticker->ticks, 2) << "it is due";
    World::Run(1);
    EXPECT_EQ(ticker->ticks, 3);
    // One tick came before hiding and one a second after showing. The repeat from the first
    // Enabled has ended, or it would have added its own.
    EXPECT_EQ(ticker->ticksOfEnabled, 2);
}

// What is only suspended still runs a delay that came due meanwhile. What was deactivated too has lost it, and begins
// anew with Enabled.
TEST_F(Game, WhatWaitsOnASuspendedObjectGoesOnLater) {
    struct Waiter : Runner {
        void Enabled() override {
            Delay(1, [this] { ++enabled; });
        }
        int enabled = 0;
    };
    for (bool isDeactivatedMeanwhile : {false, true}) {
        SCOPED_TRACE(isDeactivatedMeanwhile);
        const auto parent = SceneObject::Make("parent"), child = SceneObject::Make("child", parent);
        const auto waiter = child->Add<Waiter>();
        int done = 0;
        waiter->Delay(1, [&] { ++done; });
        World::Run(0.5);
        Suspend(parent);
        EXPECT_FALSE(child->Active());
        // The delay had half a second left, so it comes due while the object is suspended.
        World::Run(3);
        EXPECT_EQ(done, 0);
        if (isDeactivatedMeanwhile) child->SetActive(false);
        parent->SetActive(true);
        World::Run(0.1);
        EXPECT_EQ(done, !isDeactivatedMeanwhile);
        child->SetActive(true);
        World::Run(2);
        EXPECT_EQ(done, !isDeactivatedMeanwhile) << "once at most";
        // Either the wait from the first Enabled is finished or the one from a new Enabled
        // replaces it, but they never add up to 2.
        EXPECT_EQ(waiter->enabled, 1);
    }
}

TEST_F(Game, StepsKeepTheirRate) {
    struct Steps : Component {
        void Step() override { ++count; }
        int count = 0;
    };
    auto steps = Add<Steps>();
    World::Run(1);
    EXPECT_NEAR(steps->count, 50, 1);
    const double time = Clock::time, upTime = Clock::upTime;
    // The step count and Clock::time take only a small part of such a frame, and Clock::upTime
    // takes all 100 seconds.
    World::Frame(100);  // a stall, or an absence, is not caught up
    EXPECT_LT(steps->count, 70);
    EXPECT_LT(Clock::time, time + 0.5);
    EXPECT_EQ(Clock::upTime, upTime + 100);
}
