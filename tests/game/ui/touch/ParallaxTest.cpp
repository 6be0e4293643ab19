/*
 * Pulls a garden of two layers with slow and quick fingers and measures how far each layer went.
 * Open has to come before any touch, since it builds the garden and gives it a first frame. A
 * layer can go on moving after the finger is up, by a glide or by easing back from a limit, so
 * tests let time pass before they measure where it came to rest.
 */
#include "engine/view/Screen.h"
#include "game/runtime/VConverter.h"
#include "game/ui/touch/VParallax.h"
#include "tests/Finger.h"
#include "tests/Templates.h"

namespace {
struct Parallax : Game {
    // The limits are measured on the near layer, to which range refers: it can be pulled to 1000
    // either way but rests within 800. With speeds of 0.5 and 2 the far layer goes a quarter as
    // far, so 800 on the near one is 200 on the far one.
    void Open() {
        AddTemplate("Garden", R"(
{node}:
- {node: touch}
- {node: "layers[0]", moveSpeed: 0.5, unseen: [triggers]}:
  - {node: tran}:
    - {node: hill}:
      - {node: tree, position: [-100, 0]}
- {node: "layers[1]", moveSpeed: 2, unseen: [triggers]}:
  - {node: tran}
- {node: range, links: {reff: "../layers[1]/tran"}, minX: -1000, normalMinX: -800, normalMaxX: 800, maxX: 1000})");
        parallax = Instantiate<VParallax>("Garden");
        World::Frame();
    }
    float Far() const { return parallax->layers[0].tran->position.x; }
    float Near() const { return parallax->layers[1].tran->position.x; }
    // Takes 20 steps so that no glide follows, and also goes 30 upwards, which the layers must
    // ignore.
    static void PullSlowly(float by) { Finger({0, 0}).Slide({by, 30}, 20).Lift(); }
    Ref<VParallax> parallax;
};
}  // namespace

TEST_F(Parallax, LayersFollowAFingerAtTheirOwnSpeeds) {
    Open();
    PullSlowly(100);
    World::Run(1);
    EXPECT_NEAR(Far(), 50, 0.01);
    EXPECT_NEAR(Near(), 200, 0.01);
    EXPECT_EQ(parallax->layers[1].tran->position.y, 0);

    // Neither a disabled nor an unregistered parallax may move, so the near layer stays at 200.
    // Registering twice must then count once: one more pull gives 400, not 600.
    parallax->SetEnabled(false);
    PullSlowly(100);
    parallax->SetEnabled(true);
    parallax->UnregisterTouch();
    PullSlowly(100);
    EXPECT_NEAR(Near(), 200, 0.01);
    parallax->RegisterTouch();
    parallax->RegisterTouch();
    PullSlowly(100);
    EXPECT_NEAR(Near(), 400, 0.01);
}

TEST_F(Parallax, ADenserScreenMovesThemLess) {
    // Set before the garden opens. The same pull moved the near layer by 200 above and moves it by
    // 50 here.
    VConverter::ScreenDpi = 258;
    Open();
    PullSlowly(100);
    EXPECT_NEAR(Near(), 50, 0.01);
}

TEST_F(Parallax, OnlyQuickSwipesGlide) {
    Open();
    // A glide starts from way over time: 50 in 12 frames of 1/60 second is 250 a second, and it
    // loses 80 with each frame. Its way is the sum of the velocities over 60, so -50 becomes -50 -
    // 510 / 60 = -58.5, or -117 at the near layer's speed of 2.
    struct Case {
        const char* what;
        float way;
        int frames;  // until it is up
        bool momentum;
        float glide;  // the sum of its velocities
    } cases[] = {
        {"too slow", 6, 12, true, 0},
        {"for one frame", 20, 12, true, 100},
        {"for three", -50, 12, true, -(250 + 170 + 90)},
        {"too long", 100, 19, true, 0},
        {"switched off", 50, 12, false, 0},
    };
    for (auto& c : cases) {
        parallax->momentum = c.momentum;
        float before = Near();
        // The lift takes a frame of its own, so the slide gets one less.
        Finger({0, 0}).Slide({c.way, 0}, c.frames - 1).Lift();
        World::Run(1);
        EXPECT_NEAR(Near() - before, 2 * (c.way + c.glide / 60), 0.02) << c.what;
    }
}

TEST_F(Parallax, ATouchThatTakesNoTimeDoesNotGlide) {
    Open();
    // With the clock stopped the swipe has a way but no duration, so there is no velocity to work
    // out. The layer still follows the finger: 10 at speed 2 is 20.
    Clock::scale = 0;
    Finger({0, 0}).Slide({10, 0}, 1).Lift();
    Clock::scale = 1;
    World::Run(1);
    EXPECT_EQ(Near(), 20);

    parallax->OnSingleTouchBegan({0, 0});
    parallax->OnSingleTouchEnd({50, 0});
    World::Run(1);
    EXPECT_EQ(Near(), 20);
}

TEST_F(Parallax, StopsAtItsLimitsAndEasesBack) {
    Open();
    // The pull of 1800 would take the near layer 3600 far, and it stops at 1000. The second round
    // runs the other way from where the first came to rest; multiplying by side lets the same
    // bounds serve both.
    for (float side : {1.f, -1.f}) {
        Finger finger({-900 * side, 0});
        finger.Slide({1800 * side, 0}, 5);
        World::Run(0.1);
        EXPECT_NEAR(Near(), 1000 * side, 0.01);
        finger.Lift();
        World::Run(0.1);
        EXPECT_LT(Near() * side, 999) << "the limit has ended the glide";
        EXPECT_GT(Near() * side, 850);
        World::Run(0.95);
        EXPECT_NEAR(Near(), 800 * side, 0.01);
        EXPECT_NEAR(Far(), 200 * side, 0.01);
    }
}

TEST_F(Parallax, CentersWhatLiesOnALayer) {
    Open();
    auto tree = parallax->object->FindBelow("tree");
    // The tree lies at -100 on the far layer, which therefore moves by 100; at four times its
    // speed the near one moves by 400.
    parallax->CenterTo(tree);
    EXPECT_NEAR(tree->WorldPosition().x, 0, 0.01);
    EXPECT_NEAR(Near(), 400, 0.01);
    // Centering would now need 3600 on the near layer, and it stops at 800, the limit for resting,
    // not at 1000. An object that lies on no layer changes nothing.
    tree->position.x = -900;
    parallax->CenterTo(tree);
    parallax->CenterTo(SceneObject::Make("elsewhere"));
    EXPECT_NEAR(Near(), 800, 0.01);
}

TEST_F(Parallax, TriggersHearWhenTheyComeAndGo) {
    Open();
    auto trigger = SceneObject::Make("bird", parallax->layers[1].tran)->Add<VParallaxTrigger>();
    // Starts 240 beyond the right edge. The pull of -50 moves the layer by -100, which isn't
    // enough; the next one makes it -300, and the bird is 60 inside and plays. The last brings it
    // 340 beyond the edge and stops it.
    trigger->object->position.x = Screen::world.Max().x + 240;
    parallax->layers[1].triggers.push_back(trigger);
    PullSlowly(-50);
    EXPECT_EQ(Log::Count("effect"), 0);
    PullSlowly(-100);
    EXPECT_EQ(Log::Count("effect play"), 1);
    PullSlowly(200);
    EXPECT_EQ(Log::Count("effect stop"), 1);
    EXPECT_TRUE(Logged("effect"));
}
