/*
 * Checks three helpers against the behaviour a caller can see: asking by event whether a rewarded
 * video is ready, running an action once per key, and naming the caller in a stack trace. The
 * video answer comes from a listener, so without one it is false.
 */
#include "engine/scene/Application.h"
#include "game/ads/VRvType.h"
#include "game/runtime/GameUtils/Device.h"

TEST_F(Game, RewardedVideosNeedAnAnswerAndTheNet) {
    using GameUtils::CheckRvAvailable;
    EXPECT_FALSE(CheckRvAvailable(VRvType::gem));  // nobody answers
    Add<VGameEventComponent>()->Listen<GameEvents::VGA_CheckRvAvailability>(
        [](auto& e) { e.handleAvailability(e.rvType == VRvType::gem); });
    EXPECT_TRUE(CheckRvAvailable(VRvType::gem));
    Application::hasNetwork = false;
    EXPECT_FALSE(CheckRvAvailable(VRvType::gem));
    // The second argument skips the network check, but the listener still decides, so energy stays
    // false below.
    EXPECT_TRUE(CheckRvAvailable(VRvType::gem, true));
    EXPECT_FALSE(CheckRvAvailable(VRvType::energy, true));
}

TEST_F(Game, FirstTimesComeOnce) {
    int calls = 0;
    for (int i = 0; i < 2; ++i) GameUtils::DoActionInFirstTime("key", [&] { ++calls; });
    // A call without an action uses up its key too.
    GameUtils::DoActionInFirstTime("other");
    GameUtils::DoActionInFirstTime("other", [&] { ++calls; });
    EXPECT_EQ(calls, 1);
    EXPECT_ANY_THROW(GameUtils::DoActionInFirstTime("fails", [] { throw Error(""); }));
    // The throw above did not give the key back.
    GameUtils::DoActionInFirstTime("fails", [&] { ++calls; });
    EXPECT_EQ(calls, 1);
}

TEST_F(Game, StackTracesNameTheirCallers) {
    std::string trace = GameUtils::StackTrace();
    EXPECT_NE(
        trace.find("DeviceUtilsTest.cpp FullName: Game_StackTracesNameTheirCallers_Test Function: TestBody() Line: "),
        trace.npos)
        << trace;
}
