// Hooks that hide, move, make and destroy things while others are at it.
#include "tests/ScriptedTransport.h"

namespace {
struct Hooks : Game {};
std::string hookTrace;

struct HookLife : Component {
    void Wake() override { hookTrace += "wake "; }
    void Enabled() override { hookTrace += "enabled "; }
    void Frame() override { hookTrace += "frame "; }
    void Disabled() override { hookTrace += "disabled "; }
    void Removed() override { hookTrace += "removed "; }
};
// The override writes no "wake ", so an empty trace also proves that neither Enabled nor Frame ran
// after the object hid itself.
struct HidesItself : HookLife {
    void Wake() override { object->SetActive(false); }
};
struct RemovesItself : Component {
    void Wake() override { Destroy(this); }
};
// Asks for the same destruction from inside both hooks, while that destruction is already under
// way.
struct DestroysItAgain : Component {
    void Disabled() override { Destroy(object); }
    void Removed() override {
        hookTrace += "removed ";
        Destroy(object);
    }
};
struct RemovesSibling : Component {
    void Removed() override { Destroy(object->Get<HookLife>()); }
};
struct Pool : Component {
    Ref<SceneObject> pool, effect;
    void Disabled() override { effect->SetParent(pool); }
};
struct PutsAway : Component {
    Ref<SceneObject> panel;
    void Removed() override {
        panel->SetActive(false);
        panel->SetParent(nullptr);
    }
};
struct Makes : Component {
    // Static, so that the test can still look at it once the component that made it is gone.
    static inline Ref<SceneObject> made;
    void Removed() override { made = SceneObject::Make("coin", object); }
};
struct DestroysLater : Component {
    Ref<SceneObject> effect;
    ~DestroysLater() override { Destroy(effect); }
};
struct Rank : Runner {
    Routine Load(Callback<bool> callback) {
        // Lives in the coroutine's frame, so an exception or the end of the host destroys it too.
        // That is how the callback is answered when done(true) is never reached.
        Owed done(callback, false);
        auto request = WebRequest::Get("rank");
        request->Send();
        co_await Finished(request);
        if (request->answer == "bad") throw Error("unfit reply");
        done(true);
    }
};
struct Current : Object {
    static inline Own<Current> one;
    ~Current() override { hookTrace += "freed "; }
    void Replace() {
        // This drops the last owner of the object whose method is still running, so its memory has
        // to last beyond this line.
        one = Own<Current>::Make();
        hookTrace += "goes on ";
    }
};
}  // namespace

TEST_F(Hooks, WhatHidesOrRemovesItselfInWakeNeverRuns) {
    Add<HidesItself>();
    World::Frame();
    EXPECT_EQ(hookTrace, "");
    auto o = SceneObject::Make("o");
    o->SetActive(false);
    o->Add<RemovesItself>();
    o->Add<HookLife>();
    o->SetActive(true);
    EXPECT_EQ(hookTrace, "wake enabled ");  // the next one is not passed over
}

TEST_F(Hooks, EverythingIsRemovedOnce) {
    Destroy(Add<DestroysItAgain>()->object);
    EXPECT_EQ(hookTrace, "removed ");
    auto o = SceneObject::Make("o");
    o->Add<HookLife>();
    o->Add<RemovesSibling>();
    o->Add<HookLife>();
    // Adding components to an active object has already written "wake enabled " twice.
    hookTrace.clear();
    Destroy(o);
    // Both Disabled hooks run before the first Removed. The sibling that RemovesSibling destroys
    // is already dying, so it adds no second "removed ".
    EXPECT_EQ(hookTrace, "disabled disabled removed removed ");
    World::Frame();
}

TEST_F(Hooks, ThingsLeaveADyingTreeAndOthersDieWithIt) {
    auto home = SceneObject::Make("pool");
    home->SetActive(false);
    auto p = Add<Pool>();
    p->pool = home;
    p->effect = SceneObject::Make("effect", p->object);
    // The effect changes its parent in Disabled, early enough to escape, and is the one child
    // counted below.
    Destroy(p->object);
    // The coin is made below an object that is already being removed, so it must not outlive it.
    Destroy(Add<Makes>()->object);
    auto owner = Add<DestroysLater>();
    owner->effect = Add<HookLife>()->object;
    Destroy(owner->object);
    World::Frame();
    // The effect of DestroysLater is destroyed only from a destructor, and the second frame gives
    // that late destruction its turn.
    World::Frame();
    EXPECT_EQ(home->ChildCount(), 1);
    EXPECT_FALSE(Makes::made || owner);
    EXPECT_THROW(SceneObject::Make("coin", p->object), NullReference);
}

TEST_F(Hooks, WhatIsPutAwayAsItsTreeDiesStaysSwitchedOff) {
    auto p = Add<PutsAway>();
    p->panel = SceneObject::Make("panel", p->object);
    // Copied first, because p can't be followed once its object is destroyed.
    auto panel = p->panel;
    Destroy(p->object);
    EXPECT_TRUE(panel && !panel->Active());
    panel->SetActive(true);
    EXPECT_TRUE(panel->Active());
}

TEST_F(Hooks, OneBadTickDoesNotEndARepeat) {
    int ticks = 0;
    Add<Runner>()->Repeat(1, [&] {
        if (++ticks == 1) throw Error("bad reply");
    });
    // Ticks fall at 1, 2, 3, 4 and 5 seconds, and the first, which throws, counts as one of the
    // five.
    World::Run(5.5);
    EXPECT_TRUE(Logged("bad reply"));
    EXPECT_EQ(ticks, 5);
}

TEST_F(Hooks, AnOwedAnswerAlwaysComes) {
    // The transport is owned by WebTransport from the next line on, and this pointer only serves
    // to script it.
    auto* server = new ScriptedTransport;
    WebTransport::Use(Own<WebTransport>(server));
    for (const char* reply : {"good", "bad"})
        for (int way = 0; way < 3; ++way) {
            server->When("rank", reply);
            int answers = 0;
            auto rank = Add<Rank>();
            rank->StartRoutine(rank->Load(loose([&](bool) { ++answers; })));
            // Way 0 lets the routine run to its end, or to its exception for "bad". The other two
            // ways cut it off while it waits for the request.
            if (way == 1) rank->object->SetActive(false);
            if (way == 2) Destroy(rank->object);
            World::Run(0.1);
            EXPECT_EQ(answers, 1) << reply << way;
        }
    EXPECT_TRUE(Logged("unfit reply"));
}

TEST_F(Hooks, AnObjectThatReplacesItselfGoesOnToTheEndOfItsMethod) {
    Current::one = Own<Current>::Make();
    Current::one->Replace();
    EXPECT_EQ(hookTrace, "goes on ");
    World::Frame();
    EXPECT_EQ(hookTrace, "goes on freed ");
    // A static owner would otherwise keep the second object beyond this test.
    Current::one = nullptr;
}
