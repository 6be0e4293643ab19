/*
 * Plays clips on an object and its children and checks both the pose they give and the calls they
 * make. The fixture Clips writes a small clip file and builds an actor with a child named star;
 * each test steps time on and compares the objects with what the actor has noted in heard. Some
 * tests turn to the game's own clips in "content" instead. Several let a clip be replaced or
 * stopped by something it has itself set off.
 */
#include "engine/motion/AnimationClip.h"

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "tests/Pass.h"

namespace {
struct Actor : Component {
    CALLED(OnSound, text) { heard += text + " "; }
    CLICK(Act) {
        heard += "act ";
        if (!next.empty()) object->Get<Animation>()->Play(next);
    }
    std::string heard, next;
};

// Comes with the star, and tells its actor what to do.
struct Prompter : Component {
    // Showing the star is itself a step of a clip, so this changes the parent's Animation while
    // that one is still applying a pose.
    void Enabled() override {
        auto animation = object->Parent()->Get<Animation>();
        next.empty() ? animation->Stop() : animation->Play(next);
    }
    std::string next;
};

struct Clips : Game {
    Clips() {
        // A key is a time with an optional ease, an event is one text or a list, and a bare text
        // names another clip. "open" gives no length and lasts until its last key, 1 second. The
        // star has no sibling called nobody, and that track must not disturb the others.
        Files::Write(dataFolder + "/content/Clips/test.json", R"({
            "open": {
                "position": {"0": [0, 100], "0.5 Linear": [0, 0]},
                "scale": {"0": 0.5, "1 Linear": [2, 1]},
                "rotation": {"0.5": 90},
                "star/active": {"0": false, "0.5": true},
                "star/alpha": {"0": 0, "1 Linear": 1},
                "nobody/alpha": {"0": 0},
                "events": {"0": "OnSound a", "0.5": ["OnSound b", "OnSound c"], "1": "Act"}},
            "alias": "other",
            "other": "open",
            "appear": {"star/active": {"0": true}, "length": 3},
            "away": {"position": {"0": [0, 0], "1": [300, 0]}},
            "blink": {"star/active": {"0": false, "0.5": true}, "events": {"0.2": "OnSound tick"}, "loop": true, "length": 0.6}})");
        Resources::SetFolder(dataFolder + "/content");
    }
    Ref<Actor> actor = Add<Actor>();
    Ref<Animation> animation = actor->object->Add<Animation>();
    Ref<Image> star = SceneObject::Make("star", actor->object)->Add<Image>();
    float Alpha() { return star->object->Get<CanvasGroup>()->alpha; }
};
}  // namespace

TEST_F(Clips, MoveWhatTheyName) {
    auto& o = *actor->object;
    o.position = {10, 10};
    // The second argument is the speed: at 0.5, one second of Pass leads to 0.5 in the clip. The x
    // scale is then halfway from 0.5 to 2, which is 1.25, and the events at 0 and 0.5 have been
    // called.
    animation->Play("open", 0.5f);
    EXPECT_EQ(o.position, Vector3(10, 110));  // its first pose at once
    EXPECT_FALSE(star->object->ActiveItself());
    Pass(1);
    EXPECT_NEAR(o.position.y, 10, 1e-3);
    EXPECT_NEAR(o.scale.x, 1.25f, 1e-3);
    EXPECT_EQ(o.rotation, Vector3(0, 0, 90));
    EXPECT_NEAR(Alpha(), 0.5f, 1e-3);
    EXPECT_EQ(actor->heard, "a b c ");
    EXPECT_EQ(animation->Playing(), "open");
    World::Run(5);
    EXPECT_EQ(o.scale, Vector3(2, 1, 1));
    EXPECT_EQ(actor->heard, "a b c act ");
    EXPECT_FALSE(animation->IsPlaying());
}

TEST_F(Clips, PlacesAreCountedFromWhereTheObjectRests) {
    auto& o = *actor->object;
    // Both clips are laid over the same resting place, not over where the last one left the
    // object, so the second round gives 300 again and not 600.
    for (int i = 0; i < 2; ++i) {  // away and back again, without drifting
        animation->Play("away");
        World::Run(1.1);
        EXPECT_EQ(o.position, Vector3(300, 0));
        animation->Play("open");
        World::Run(1.1);
        EXPECT_EQ(o.position, Vector3());
    }
    animation->Play("away");
    World::Run(1.1);
    // A place written from outside becomes the new rest: (0, 50) plus the offset (300, 0).
    o.position = {0, 50};
    animation->Rest("away", 1);
    EXPECT_EQ(o.position, Vector3(300, 50));
}

TEST_F(Clips, ThatAreMissingHaveEndedAtOnce) {
    EXPECT_EQ(animation->Length("none"), 0);
    animation->Play("none");
    EXPECT_FALSE(animation->IsPlaying());
}

TEST_F(Clips, CanBeAddedToOneObject) {
    animation->AddClip("again", "open");
    animation->AddClip("wait", 0.3f);
    animation->Play();  // the first that was added is the default
    EXPECT_EQ(animation->Playing(), "again");
    animation->Play("wait");
    World::Run(0.25);
    EXPECT_TRUE(animation->IsPlaying());
    World::Run(0.1);
    EXPECT_FALSE(animation->IsPlaying());
    // Play sets the first pose but leaves events to the next frame, so "again", replaced before
    // one passed, has not called its event at 0.
    EXPECT_EQ(actor->heard, "");
}

struct ClipsOfTheGame : Game {};

// A file is only parsed when one of its clips is asked for: what is wrong with it shall not wait until then.
TEST_F(ClipsOfTheGame, AreSoundAndWrittenOnce) {
    Set<std::string> names;
    for (const std::string& file : Resources::Below("Clips")) {
        const Json clips = ParseJson(Resources::Text(file).value());
        for (auto& [name, clip] : clips.items()) {
            EXPECT_TRUE(names.Add(name)) << name;
            EXPECT_TRUE(AnimationClip::Find(name)) << file << ": " << name;
        }
    }
    EXPECT_GT(names.Count(), 400);
}

TEST_F(Clips, AddedUnderAnotherNameAreTheSameAndHideNoOther) {
    // The added name hides the file's "away" for this one Animation; the star's own still finds
    // the clip that moves by 300.
    animation->AddClip("away", "open");
    animation->Play("away");
    World::Run(1.1);
    EXPECT_EQ(actor->heard, "a b c act ");
    EXPECT_EQ(actor->object->position, Vector3());
    star->object->Add<Animation>()->Play("away");
    World::Run(1.1);
    EXPECT_EQ(star->object->position, Vector3(300, 0));
}

TEST_F(Clips, CallNothingWhileTimeStandsStill) {
    Clock::scale = 0;
    animation->Play("open");
    World::Run(0.1);
    Clock::scale = 1;
    World::Run(0.1);
    EXPECT_EQ(actor->heard, "a ");
}

TEST_F(Clips, NeedNoTemplateThatNamesThem) {
    EXPECT_EQ(Animation::For(actor->object, "open"), animation);
    // For adds an Animation only when the clip exists: "none" leaves the star without one.
    EXPECT_FALSE(Animation::For(actor->object, "none"));
    EXPECT_FALSE(Animation::For(star->object, "none"));
    EXPECT_FALSE(star->object->Get<Animation>());
    EXPECT_TRUE(Animation::For(star->object, "open"));
}

TEST_F(Clips, LoopWhileTheObjectIsShown) {
    animation->clip = "blink";
    animation->playAtStart = true;
    actor->object->SetActive(false);
    actor->object->SetActive(true);
    // Ticks fall at 0.2, 0.8 and 1.4; 1.9 is 0.1 into the fourth loop, where the star is hidden
    // again.
    World::Run(1.9);
    EXPECT_EQ(actor->heard, "tick tick tick ");
    EXPECT_FALSE(star->object->ActiveItself());
    // Without playAtStart, showing the object does not start the clip anew. The hidden seconds do
    // not count, so 0.4 more leads from 1.9 to 2.3, past the tick at 2.0.
    animation->playAtStart = false;
    actor->object->SetActive(false);
    World::Run(5);
    actor->object->SetActive(true);
    World::Run(0.4);
    EXPECT_EQ(actor->heard, "tick tick tick tick ");  // it went on from where it was
    EXPECT_TRUE(star->object->ActiveItself());
}

TEST_F(Clips, CallEachEventOnceALoop) {
    animation->AddClip("chime", 0.6f);
    auto chime = animation->Clip("chime");
    chime->loop = true;
    chime->events = {{0, "OnSound", "start"}, {0.2f, "OnSound", "tick"}};
    animation->Play("chime");
    World::Frame();
    World::Frame(0.3);
    EXPECT_EQ(actor->heard, "start tick ");
    // Brings the total to 0.59995. The event at 0 of the next loop is called already, and the next
    // frame, which really crosses 0.6, must not call it again.
    World::Frame(0.6 - 0.3 - 1 / 60.0 - 5e-5);  // ends a hair before the loop does
    EXPECT_EQ(actor->heard, "start tick start ");
    World::Frame(0.1);
    EXPECT_EQ(actor->heard, "start tick start ");
}

// Whoever only shows an object again need not know that a clip has made it vanish.
TEST_F(Clips, ThatHideLeaveAVisibleObjectBehind) {
    Resources::SetFolder("content");
    auto lamp = star->object->Add<Animation>();
    lamp->Play("disappear");
    World::Run(1);
    EXPECT_EQ(Alpha(), 0);
    star->object->SetActive(false);
    EXPECT_EQ(Alpha(), 1);
    EXPECT_EQ(star->object->scale, Vector3(1, 1, 1));
}

TEST_F(Clips, OfTheGameLeaveWhatAppearsAsItStands) {
    Resources::SetFolder("content");
    auto lamp = star->object->Add<Animation>();
    for (auto name : {"dialog_open", "form_tips_open", "appear", "fade_in", "bounce", "button_press"}) {
        star->object->position = {5, 5};
        lamp->Play(name);
        World::Run(lamp->Length(name) + 0.02);
        EXPECT_GT(lamp->Length(name), 0) << name;
        EXPECT_EQ(star->object->position, Vector3(5, 5)) << name;
        EXPECT_EQ(star->object->scale, Vector3(1, 1, 1)) << name;
        EXPECT_EQ(Alpha(), 1) << name;
    }
}

TEST_F(Clips, AreReplacedByWhatTheyCall) {
    actor->next = "away";
    animation->Play("open");
    // "Act" sits at 1, the very end of "open", so the ending of the old clip must not stop the one
    // its event has just started.
    World::Run(1.1);
    EXPECT_EQ(actor->heard, "a b c act ");
    EXPECT_EQ(animation->Playing(), "away");
}

TEST_F(Clips, AMistakeCostsOneClip) {
    Files::Write(dataFolder + "/content/Clips/worse.json",
                 R"({"bad": {"position": {"0 Sideways": 1}}, "gone": "nowhere", "good": {"length": 2}})");
    Resources::SetFolder(dataFolder + "/content");
    EXPECT_EQ(animation->Length("good"), 2);
    EXPECT_FALSE(animation->Has("bad"));
    EXPECT_FALSE(animation->Has("gone"));
    EXPECT_TRUE(Logged("worse.json: bad: Sideways is no Ease"));
    EXPECT_TRUE(Logged("gone is nowhere, which is not there"));
}

// Who waits for a clip's length has the last word on the object.
TEST_F(Clips, ShowTheirLastPoseBeforeWaitersGoOn) {
    auto host = actor->object->Add<Runner>();
    // Whatever the step, the last pose must be written before the waiter runs, and not once more
    // after it, or (9, 9, 9) would be lost. Later rounds begin at scale 9 and still find (2, 1,
    // 1): scale keys are absolute, unlike places.
    for (float step : {1 / 60.f, 1 / 30.f, 0.1f}) {
        Vector3 found;
        animation->Play("open");
        host->Delay(animation->Length("open"), [&] { found = std::exchange(host->object->scale, {9, 9, 9}); });
        // Even the shortest step covers 70 / 60 = 1.17 seconds, so the callback has run before
        // found, which it holds by reference, goes away.
        for (int i = 0; i < 70; ++i) World::Frame(step);
        EXPECT_EQ(found, Vector3(2, 1, 1)) << step;
        EXPECT_EQ(host->object->scale, Vector3(9, 9, 9)) << step;
    }
}

#if __has_feature(address_sanitizer)  // it does the counting
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, size_t),
                                                         void (*)(const volatile void*));
static int allocations;

TEST_F(Clips, AndTweensAllocateNothingWhileTheyRun) {
    Resources::SetFolder("content");
    for (int i = 0; i < 20; ++i) {
        auto o = SceneObject::Make("moving");
        o->Add<Image>();
        o->Add<Animation>()->Play("float");
        Tween::Along(o, Path::CatmullRom, {{100, 0}, {100, 100}}, 1).Loops(Tween::Forever, true);
        Sequence().Append(Tween::Alpha(o, 0, 0.3f)).Append(Tween::Rotate(o, {0, 0, 90}, 0.3f)).Loops(Tween::Forever);
    }
    // Leaves what is allocated only once out of the count: by now the paths have run their second
    // and the sequences of 0.6 have begun another pass.
    World::Run(1);
    __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++allocations; },
                                              [](const volatile void*) {});
    int before = allocations;
    World::Run(2);
    EXPECT_EQ(allocations, before);
}
#endif

TEST_F(Clips, WhatAppearsMayPlayAnotherOne) {
    auto prompter = star->object->Add<Prompter>();
    for (const char* next : {"away", ""}) {
        SCOPED_TRACE(next);
        star->object->SetActive(false);
        prompter->next = next;
        animation->Play("open");
        World::Run(0.7);
        // "open" shows the star at 0.5, where Prompter plays "away" or stops; at 0.7 its choice
        // must still hold.
        EXPECT_EQ(animation->Playing(), next);
        star->object->SetActive(false);
        // "appear" shows the star at 0, so Prompter runs inside this very call, and Play must not
        // overwrite its choice afterwards.
        animation->Play("appear");
        EXPECT_EQ(animation->Playing(), next);
    }
}

TEST_F(Clips, MayBeAnotherNameOfALaterOne) {
    EXPECT_EQ(animation->Length("alias"), 1);
    EXPECT_EQ(animation->Clip("alias"), animation->Clip("open"));
}
