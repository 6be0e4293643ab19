#include "engine/motion/Skeleton.h"

TEST_F(Game, ASkeletonPlaysOnceOrInALoop) {
    auto girl = Add<Skeleton>("girl");
    for (auto [name, seconds] : {std::pair{"open", 0.5f}, {"idle", 1.f}}) girl->Body()->AddClip(name, seconds);
    girl->animation = "idle";
    std::string trace;
    girl->completed += loose([&] { trace += girl->Playing() + "."; });
    World::Run(2.1);
    EXPECT_EQ(trace, "idle.idle.");

    girl->Play("open", false, loose([&] { trace += "never"; }));
    girl->Play("open", false, loose([&] {
                   trace += "opened";
                   girl->Play("idle", true);
               }));
    World::Run(0.6);
    EXPECT_EQ(trace, "idle.idle.openedidle.");
    girl->Play("dance", false, loose([&] { trace += "at once"; }));
    EXPECT_EQ(trace, "idle.idle.openedidle.at once");

    girl->PutInto("hand", "coin");
    Ref<Image> hand = girl->object->FindBelow<Image>("hand");
    EXPECT_EQ(hand->sprite, "coin");
    girl->PutInto("hand", "");
    EXPECT_FALSE(hand->object->Active());
}
