/*
 * Drives a Skeleton through its animations, slots and skins. The clips are added by hand to the
 * Animation that Body returns, mostly as bare lengths, so the tests can check when callbacks come
 * and which pictures hang in the slots. The last test builds clips with a real pose to watch one
 * blend into another.
 */
#include "engine/motion/Skeleton.h"

#include "engine/motion/AnimationClip.h"

TEST_F(Game, ASkeletonPlaysOnceOrInALoop) {
    auto girl = Add<Skeleton>("girl");
    for (auto [name, seconds] : {std::pair{"open", 0.5f}, {"idle", 1.f}}) girl->Body()->AddClip(name, seconds);
    girl->animation = "idle";
    std::string trace;
    girl->completed += loose([&] { trace += girl->Playing() + "."; });
    World::Run(2.1);
    EXPECT_EQ(trace, "idle.idle.");

    // Replaced by the next line before it ends, so its callback must not come, although the name
    // is the same.
    girl->Play("open", false, loose([&] { trace += "never"; }));
    girl->Play("open", false, loose([&] {
                   trace += "opened";
                   girl->Play("idle", true);
               }));
    // The callback of Play runs before completed, which therefore already finds "idle" playing and
    // notes that name.
    World::Run(0.6);
    EXPECT_EQ(trace, "idle.idle.openedidle.");
    // A missing animation ends inside Play: its callback comes at once, and completed is not
    // raised.
    girl->Play("dance", false, loose([&] { trace += "at once"; }));
    EXPECT_EQ(trace, "idle.idle.openedidle.at once");
}

TEST_F(Game, ASkeletonHoldsPicturesInItsSlots) {
    auto girl = Add<Skeleton>("girl");
    girl->PutInto("hand", "coin");
    Ref<Image> hand = girl->object->FindBelow<Image>("hand");
    EXPECT_EQ(hand->sprite, "coin");
    girl->PutInto("hand", "");
    EXPECT_FALSE(hand->object->Active());
}

TEST_F(Game, ASkeletonGoesOnWhereItWasHidden) {
    auto girl = Add<Skeleton>("girl");
    girl->Body()->AddClip("wave", 1.f);
    bool hasWaved = false;
    girl->Play("wave", false, loose([&] { hasWaved = true; }));
    World::Run(0.5);
    girl->object->SetActive(false);
    World::Run(3);
    girl->object->SetActive(true);
    // Hidden time does not count: 0.5 + 0.3 is short of the full second, and 0.3 more passes it.
    World::Run(0.3);
    EXPECT_FALSE(hasWaved);
    World::Run(0.3);
    EXPECT_TRUE(hasWaved);
}

TEST_F(Game, ASkeletonBeginsAnewInAnotherSkin) {
    auto girl = Add<Skeleton>("girl");
    girl->skins = {{"default", {{"head", "cat"}, {"hand", "gem"}}}, {"party", {{"hand", "cake"}, {"hat", "crown"}}}};
    girl->Body()->AddClip("wave", 1.f);
    girl->animation = "wave";
    girl->speed = 2;
    int times = 0;
    girl->completed += loose([&] { ++times; });
    // "party" has no head and takes the cat from "default", as does an unknown skin for
    // everything. At speed 2 the clip lasts 0.5 seconds, so 0.8 holds one ending per skin; running
    // on without a new start would give four in 2.4 seconds.
    for (auto [skin, worn] : {std::pair{"party", "cat cake crown "}, {"default", "cat gem "}, {"none", "cat gem "}}) {
        girl->skin = skin;
        girl->Initialize();
        World::Run(0.8);
        std::string shown;
        for (auto& image : girl->object->GetBelow<Image>()) shown += image->sprite + " ";
        EXPECT_EQ(shown, worn);
    }
    EXPECT_EQ(times, 3);
}

// What stands on the screen is seen before the frame ends.
struct SeenPart : Runner {
    Routine Watch(Ref<SceneObject> part) {
        for (;;) {
            // Reads the place after the frame's animation has written it.
            co_await EndOfFrame();
            seen = part->position.x;
            co_await NextFrame();
        }
    }
    float seen = 0;
};

TEST_F(Game, ASkeletonGoesOverFromOneAnimationIntoTheNext) {
    auto girl = Add<Skeleton>("girl");
    Ref<SceneObject> arm = girl->Slot("arm")->object;
    auto clipAt = [](float x) {
        auto clip = Shared<AnimationClip>::Make();
        clip->length = 1;
        clip->tracks = {{"arm", engine::Property::position, {{.value = {x}}}}};
        return clip;
    };
    girl->Body()->AddClip("down", clipAt(0));
    girl->Body()->AddClip("up", clipAt(100));
    auto eye = Add<SeenPart>();
    eye->StartRoutine(eye->Watch(arm));
    girl->Play("down", true);
    World::Run(0.5);
    girl->Play("up", true, {}, 0.5f);
    World::Run(0.25);
    EXPECT_NEAR(eye->seen, 50, 5);
    // Interrupts the blend halfway. It has to start from the 50 on screen; starting from the pose
    // of "up" would jump to 100.
    girl->Play("down", true, {}, 0.5f);  // from where it is seen
    World::Run(0.04);
    EXPECT_NEAR(eye->seen, 50, 10);
    World::Run(0.6);
    EXPECT_EQ(eye->seen, 0);
    girl->Play("up");
    World::Run(0.04);
    EXPECT_EQ(eye->seen, 100);
}
