/*
 * Checks tweens from the bare ease curves up to nested sequences, loops, killing and destroyed
 * owners. The fixture Moving supplies an object to move, a host that can own callbacks, and a
 * trace to which Note appends, so that the order of calls can be compared as one text. Tests that
 * need exact numbers first run a frame of no length and then pass time; a large Clock::scale packs
 * many steps into one frame.
 */
#include "engine/motion/Tween.h"

#include "engine/ui/CanvasGroup.h"
#include "tests/Pass.h"

TEST_F(Game, EasesGoFromOneEndToTheOther) {
    for (Ease e : AllOf<Ease>()) {
        // OutFlash goes there and back as its extra number says, so it may end at 0 or at 1 and is
        // tested on its own below.
        if (e == Ease::OutFlash) continue;
        EXPECT_FLOAT_EQ(Eased(e, 0), 0) << NameOf(e);
        EXPECT_FLOAT_EQ(Eased(e, 1), 1) << NameOf(e);
        EXPECT_NEAR(Eased(e, 0.999f), 1, 0.02) << NameOf(e);  // nothing jumps at the end
    }
    struct Case {
        Ease ease;
        float part, way;
    };
    for (Case c : {Case{Ease::InSine, 0.5f, 0.292893f},
                   {Ease::OutSine, 0.5f, 0.707107f},
                   {Ease::InOutSine, 0.25f, 0.146447f},
                   {Ease::OutQuad, 0.5f, 0.75f},
                   {Ease::InCubic, 0.5f, 0.125f},
                   {Ease::OutBack, 0.5f, 1.087698f},
                   {Ease::InBack, 0.5f, -0.087698f},
                   {Ease::OutBounce, 0.5f, 0.765625f},
                   {Ease::InOutQuad, 0.75f, 0.875f}})
        EXPECT_NEAR(Eased(c.ease, c.part), c.way, 1e-5) << NameOf(c.ease);
    // The third argument is the overshoot: 3 gives 1 + 0.09 * 1.8 = 1.162.
    EXPECT_NEAR(Eased(Ease::OutBack, 0.7f, 3), 1 + 0.3f * 0.3f * (3 - 4 * 0.3f), 1e-5);
    EXPECT_FLOAT_EQ(Eased(Ease::OutFlash, 1, 2), 0);  // there and back
    EXPECT_FLOAT_EQ(Eased(Ease::OutFlash, 1, 3), 1);
}

namespace {
struct Counter : Component {  // as game code writes it
    void Count() {
        Tween::Value(this, shown, 100, 0.2f, [this](int n) { shown = n; }).Then(this, [this] { done = true; });
    }
    int shown = 50;
    bool done = false;
};
struct Moving : Game {
    Ref<Runner> host = Add<Runner>();
    Ref<SceneObject> object = SceneObject::Make("moving");
    std::string trace;
    // The callback keeps the pointer and no copy of the text, so what must outlive the tween, as
    // string literals do.
    auto Note(const char* what) {
        return loose([this, what] { trace += what; });
    }
};
}  // namespace

TEST_F(Moving, EveryPropertyArrivesExactly) {
    auto image = object->Add<Image>();
    World::Frame();
    Tween::Move(object, {100, 50, 3}, 1).Ease(Ease::Linear);
    Tween::Rotate(object, {0, 0, 90}, 1);
    Tween::Scale(image, 1.3f, 1);
    // The fade begins when the tint ends at 0.5 and must be done at 1, so no time may be lost
    // between the two. It leaves the tinted red, green and blue alone.
    Tween::Tint(image, {0.1f, 0.2f, 0.3f, 0.7f}, 0.5f).Then(loose([image] { Tween::Alpha(image, 0, 0.5f); }));
    Tween::Fill(image, 0.25f, 1);
    // Doubles of this size are 16 apart and cannot hold many, so arriving at it shows that the end
    // is not rounded through floating point.
    int64_t coins = 0, many = 123456789012345678;
    auto counting = Tween::Value(host, [&] { return coins; }, [&](int64_t n) { coins = n; }, many, 1);
    World::Frame(0);
    EXPECT_EQ(object->position, Vector3());
    Pass(0.5);
    EXPECT_EQ(object->position, Vector3(50, 25, 1.5f));
    EXPECT_GT(coins, many / 2);
    Pass(0.5);
    EXPECT_EQ(object->position, Vector3(100, 50, 3));
    EXPECT_EQ(object->rotation, Vector3(0, 0, 90));
    EXPECT_EQ(object->scale, Vector3(1.3f, 1.3f, 1.3f));
    EXPECT_EQ(image->color, (Color{0.1f, 0.2f, 0.3f, 0}));
    EXPECT_EQ(image->fill, 0.25f);
    EXPECT_EQ(coins, many);
    EXPECT_TRUE(counting.Ended());
}

TEST_F(Moving, PicturesFadeAloneAndObjectsWithAllBelow) {
    auto image = object->Add<Image>();
    auto group = object->Add<CanvasGroup>();
    auto panel = SceneObject::Make("panel");
    // The target decides what fades: an Image its own color, a CanvasGroup its alpha, and a bare
    // object a CanvasGroup that it is given for this.
    Tween::Alpha(image, 0.5f, 0.1f);
    Tween::Alpha(group, 0.25f, 0.1f);
    Tween::Alpha(panel, 0.75f, 0.1f);
    World::Run(0.15);
    EXPECT_EQ(image->color.a, 0.5f);
    EXPECT_EQ(group->alpha, 0.25f);
    EXPECT_EQ(panel->Get<CanvasGroup>()->alpha, 0.75f);
}

TEST_F(Moving, ComponentsGiveThemselvesAsTheOwner) {
    auto counter = Add<Counter>();
    counter->Count();
    World::Run(0.1);
    EXPECT_GT(counter->shown, 50);
    EXPECT_FALSE(counter->done);
    World::Run(0.15);
    EXPECT_EQ(counter->shown, 100);
    EXPECT_TRUE(counter->done);
}

TEST_F(Moving, PathsLeadThroughTheirPoints) {
    List<Vector3> points{{100, 0}, {100, 300}};
    struct Case {
        Path::Kind kind;
        Vector3 middle;
    };
    // Line shares out time by length: half of 100 + 300 is 200, which is (100, 100). Bezier takes
    // the first point as its control: 0.5 * (100, 0) + 0.25 * (100, 300) = (75, 75).
    for (Case c : {Case{Path::Line, {100, 100}}, {Path::Bezier, {75, 75}}, {Path::CatmullRom, {100.5f, 98}}}) {
        object->position = {};
        Tween::Along(object, c.kind, points, 1).Ease(Ease::Linear);
        World::Frame(0);
        Pass(0.5);
        EXPECT_NEAR((object->position - c.middle).Length(), 0, 12) << c.kind;
        Pass(0.5);
        EXPECT_EQ(object->position, points[1]) << c.kind;
    }
}

TEST_F(Moving, PlacesInTheWorldStayThereWhateverTheParentDoes) {
    auto parent = SceneObject::Make("parent");
    parent->position = {100, 0};
    parent->scale = {2, 2, 2};
    object->SetParent(parent);
    Tween::Move(object, {300, 50}, 1).InWorld().Ease(Ease::Linear);
    World::Frame(0);
    // The tween began at (100, 0) in the world, so half the way is (200, 25) although the parent
    // has moved since. At the end x is 150, as the parent's scale of 2 makes 300 of it.
    parent->position = {0, 0};
    Pass(0.5);
    EXPECT_NEAR((object->WorldPosition() - Vector3(200, 25)).Length(), 0, 1e-3);
    Pass(0.5);
    EXPECT_NEAR((object->WorldPosition() - Vector3(300, 50)).Length(), 0, 1e-3);
    EXPECT_NEAR(object->position.x, 150, 1e-3);
}

TEST_F(Moving, ASequenceHappensInItsOrder) {
    // In seconds: a at 0.5, the move from 0.5 to 1.5 with the scale joined from 0.75 to 1.25, then
    // b, the inner sequence until 2.5 with c, then d and e. Insert puts the turn at 0.1 without
    // moving the end, so the length is 2.5.
    Tween s = Sequence()
                  .Wait(0.5f)
                  .Call(Note("a"))
                  .Append(Tween::Move(object, {10, 0}, 1).Ease(Ease::Linear).Then(Note("b")))
                  .Join(Tween::Scale(object, 2, 0.5f).Delay(0.25f))
                  .Append(Sequence().Append(Tween::Move(object, {20, 0}, 1).Ease(Ease::Linear)).Call(Note("c")))
                  .Insert(0.1f, Tween::Rotate(object, {0, 0, 9}, 0.1f).Then(Note("0")))
                  .Call(host, [this] { trace += "d"; })
                  .Then(Note("e"));
    s.Pause();
    EXPECT_FLOAT_EQ(s.Length(), 2.5f);
    World::Run(1);
    EXPECT_EQ(trace, "");
    s.Play();
    World::Run(1.01);
    EXPECT_EQ(trace, "0a");
    EXPECT_NEAR(object->position.x, 5, 0.3);
    EXPECT_EQ(object->rotation.z, 9);
    Clock::scale = 10;
    World::Frame(0.3);  // nothing is left out, nor out of order
    Clock::scale = 1;
    EXPECT_EQ(trace, "0abcde");
    EXPECT_EQ(object->position.x, 20);
    EXPECT_EQ(object->scale.x, 2);
    EXPECT_TRUE(s.Ended());
}

TEST_F(Moving, LoopsStartAnewOrGoBack) {
    struct Case {
        bool back;
        float early, late, end;  // in the second pass
    };
    for (Case c : {Case{false, 2.5f, 7.5f, 10}, {true, 7.5f, 2.5f, 0}}) {
        trace.clear();
        object->position = {};
        Sequence()
            .Call(Note("x"))
            .Append(Tween::Move(object, {5, 0}, 0.5f).Ease(Ease::Linear))
            .Append(Tween::Move(object, {10, 0}, 0.5f).Ease(Ease::Linear))
            .Loops(2, c.back)
            .Then(Note("!"));
        World::Frame(0);
        Pass(1.25);
        EXPECT_NEAR(object->position.x, c.early, 1e-4);
        Pass(0.5);
        EXPECT_NEAR(object->position.x, c.late, 1e-4);
        World::Frame(0.25);
        EXPECT_NEAR(object->position.x, c.end, 1e-4);
        // The way back does not call x again, and Then comes once, after both passes.
        EXPECT_EQ(trace, c.back ? "x!" : "xx!");
    }
    auto endless = Tween::Scale(object, 2, 1).Loops(Tween::Forever, true);
    EXPECT_EQ(endless.Length(), std::numeric_limits<float>::infinity());
    EXPECT_THROW(Sequence().Append(endless), Error);
    // One frame now spans ten million passes, and the tween must still be playing after it.
    Clock::scale = 1e8;
    World::Frame(0.1);
    EXPECT_TRUE(endless.Playing());
}

TEST_F(Moving, KillingCompletesOrNot) {
    auto start = [&](const char* id) {
        Sequence().Append(Tween::Move(object, {10, 0}, 1)).Call(Note(id)).On(object).Id(id).Then(Note("."));
    };
    start("a");
    start("b");
    start("c");
    World::Frame();
    // Completing moves the target to its end and makes the calls still due. A plain kill makes
    // none, so b and d leave no trace.
    Tween::KillId("a", true);
    EXPECT_EQ(trace, "a.");
    EXPECT_EQ(object->position.x, 10);
    Tween::KillAllBut("c");
    Tween::KillOn(SceneObject::Make("other"), true);
    World::Run(0.5);
    EXPECT_EQ(trace, "a.");
    Tween::KillOn(object, true);
    EXPECT_EQ(trace, "a.c.");
    start("d");
    Tween::KillOn(object);
    World::Run(2);
    EXPECT_EQ(trace, "a.c.");
}

TEST_F(Moving, ATweenCanBeKilledFromItsOwnCallback) {
    for (bool complete : {false, true}) {
        trace.clear();
        // The kill comes from the inner sequence while the outer one is running. With complete, b
        // and c still follow in order; without it, nothing more is called.
        Sequence()
            .Call(Note("a"))
            .Append(Sequence().Call(loose([=] { Tween::KillId("me", complete); })).Call(Note("b")))
            .Call(Note("c"))
            .Id("me")
            .Then(Note("."));
        World::Run(0.1);
        EXPECT_EQ(trace, complete ? "abc." : "a");
    }
    Tween last = Tween::Move(object, {}, 0.1f);
    last.Then(loose([last]() mutable { last.Kill(true); }));  // holds itself: it must be let go all the same
    World::Run(0.2);
    EXPECT_TRUE(last.Ended());
}

// As when a level closes in the middle of a screen fade.
TEST_F(Moving, AllButOneIdEndFromInsideACallback) {
    for (bool complete : {false, true}) {
        trace.clear();
        auto start = [&](const char* id) { Sequence().Wait(1).Id(id).Then(Note(id)); };
        start("before ");
        start("fade ");
        // Strikes at 0.1, while it is itself running. Completed tweens note themselves in the
        // order they were started, this one included. The clip and the host's delay are no tweens
        // and go on either way.
        Sequence().Wait(0.1f).Call(loose([=] { Tween::KillAllBut("fade ", complete); })).Wait(1).Then(Note("itself "));
        start("after ");
        auto animation = object->GetOrAdd<Animation>();
        animation->AddClip("wait", 0.5f);
        animation->Play("wait");
        host->Delay(0.5, [this] { trace += "delay "; });
        World::Run(0.3);
        EXPECT_TRUE(animation->IsPlaying());
        World::Run(1);
        EXPECT_EQ(trace, complete ? "before itself after delay fade " : "delay fade ");
    }
}

TEST_F(Moving, NoTweenTakesAnythingQuietly) {
    Tween none;
    none.Ease(Ease::Linear).Delay(1).Loops(2).InWorld().Id("x").On(object).Then(Note("!"));
    none.Play();
    none.Kill(true);
    EXPECT_EQ(trace, "");
}

TEST_F(Moving, WhatIsDestroyedOnlyLeavesItsCallbacks) {
    int shown = 0;
    // With the host gone the step is not called again, but the time runs on and "paid" comes after
    // its second, since that callback has no owner. The one in the next line belongs to host and
    // is dropped with it.
    Tween::Value(host, 0.f, 1.f, 1, [&](float) { ++shown; }).Then(Note("paid"));
    Tween::Move(object, {1, 1}, 1).Then(host, [this] { trace += "never"; });
    auto endless = Tween::Scale(object, 2, 1).Loops(Tween::Forever);
    auto breath = Sequence().Call(loose([] {})).Append(Tween::Scale(object, 2, 1)).Wait(1).Loops(Tween::Forever);
    auto pulse = Sequence().Call(loose([] {})).Wait(1).Loops(Tween::Forever);  // changes nothing: until it is killed
    World::Frame();
    Destroy(host);
    Destroy(object);
    World::Run(0.5);
    EXPECT_EQ(shown, 1);
    EXPECT_EQ(trace, "");
    EXPECT_TRUE(endless.Ended());
    EXPECT_TRUE(breath.Ended());
    EXPECT_TRUE(pulse.Playing());
    World::Run(0.6);
    EXPECT_EQ(trace, "paid");
    Ref<Image> none;
    EXPECT_THROW(Tween::Alpha(none, 0, 1), NullReference);
}

TEST_F(Moving, AStepThatFailsIsNotTakenAgain) {
    // The first error ends the steps and is logged, yet Then is still reached.
    Tween::Value(0.f, 1.f, 1, loose([](float) { throw Error("bad step"); })).Then(Note("!"));
    World::Run(1.1);
    EXPECT_EQ(Log::Count("bad step"), 1);  // and not once a frame
    EXPECT_TRUE(Logged("tween: bad step"));
    EXPECT_EQ(trace, "!");
}
