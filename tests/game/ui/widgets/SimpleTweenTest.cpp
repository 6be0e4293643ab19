/*
 * Runs position and rotation tweens through simulated time and compares where the object stands
 * after fractions of a pass. The position tests cover the delay, a world target under a moved
 * parent, and the three ways to repeat. The rotation test reads one table of angles, each row on a
 * fresh object.
 */
#include "game/ui/widgets/TweenPostion.h"
#include "game/ui/widgets/TweenRotation.h"
#include "tests/Templates.h"

namespace {
using UITween::ExeType;

struct SimpleTween : Game {
    Ref<SceneObject> Turning(ExeType type, float from, float to, float seconds) {
        auto tween = Add<TweenRotation>();
        tween->RotationFrom.z = from;
        tween->RotationTo.z = to;
        tween->Tweener = {.AnimType = type, .DurationTime = seconds};
        return tween->object;
    }
};
}  // namespace

TEST_F(SimpleTween, MovesOnceAfterItsDelay) {
    AddTemplate("Cloud", R"(
{node, position: [-7, 0, 5], PostionTo: [100, 0, 0], Tweener: {AnimType: Once, DurationTime: 2, DelayTime: 0.5}})");
    // It jumps from -7 to the tween's own start at 0 once the delay is over: a second later half
    // of 0 to 100 gives 50, where a move from -7 would give 46.5. The z of 5 stays, although the
    // target says 0.
    auto cloud = Instantiate<TweenPostion>("Cloud")->object;
    World::Run(0.45);
    EXPECT_EQ(cloud->position.x, -7);
    World::Run(1.05);
    EXPECT_NEAR(cloud->position.x, 50, 1);
    World::Run(1.1);
    EXPECT_EQ(cloud->position, Vector3(100, 0, 5));
    cloud->position.x = 3;
    World::Run(1);
    EXPECT_EQ(cloud->position.x, 3) << "it is over";
}

TEST_F(SimpleTween, MovesOnAndOnInTheWorld) {
    auto parent = SceneObject::Make("parent");
    parent->position = {500, 0};
    struct Case {
        ExeType type;
        float seconds, inSecondPass, inThirdPass;  // where it is after a quarter of that pass
    } cases[] = {{ExeType::Loop, 1, 75, 75}, {ExeType::PinpPong, 1, 25, 75}, {ExeType::Once, 0, 0, 0}};
    for (auto& c : cases) {
        auto tween = SceneObject::Make("moving", parent)->Add<TweenPostion>();
        tween->PostionFrom = {100, 0};
        // World coordinates ignore the parent at 500. A Loop from 100 to 0 starts again at 100, so
        // a quarter of a pass gives 75 each time, while PinpPong is on its way back in the second
        // pass and gives 25. A duration of 0 ends at once.
        tween->Tweener = {c.type, UITween::CoordinateType::World, c.seconds, 0};
        World::Run(1.25);
        EXPECT_NEAR(tween->object->WorldPosition().x, c.inSecondPass, 4);
        World::Run(1);
        EXPECT_NEAR(tween->object->WorldPosition().x, c.inThirdPass, 7);
    }
}

TEST_F(SimpleTween, TurnsUpwardsUntilItIsNearItsEnd) {
    struct Case {
        ExeType type;
        float from, to, seconds;
        double after;
        float angle, within;
    } cases[] = {
        {ExeType::Once, 0, 90, 3, 1, 30, 0.1f},     {ExeType::Once, 0, 90, 3, 5, 88.3f, 0.3f},
        {ExeType::Loop, 0, 90, 3, 4, 31.8f, 0.5f},  {ExeType::PinpPong, 0, 90, 3, 4, 56.5f, 0.6f},
        {ExeType::PinpPong, 0, 90, 3, 7, 36.8f, 1}, {ExeType::Once, 90, 0, 1, 2, 270, 0.1f},
        {ExeType::Once, 90, 0, 1, 5, 1, 1},         {ExeType::Once, 0, 100, 0.14f, 2, 100, 2},
    };
    for (auto& c : cases) {
        auto o = Turning(c.type, c.from, c.to, c.seconds);
        World::Run(c.after);
        EXPECT_NEAR(o->rotation.z, c.angle, c.within) << &c - cases;
    }
}
