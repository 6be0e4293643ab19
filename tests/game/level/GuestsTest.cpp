// Features that a level feeds.
#include "game/match3/game/VEraseStepHelper.h"
#include "tests/game/level/LiveLevel.h"

using namespace VMatch3;
struct GuestOfALevel : LiveLevel {};

namespace {
struct Broken : IEraseStepCompHandler {
    bool IsEnable(VGameMode) const override { return true; }
    Ref<IEraseStepComponent> TryLoadComponent(VEraseStep step, Ref<VGameDialogBase>,
                                              Shared<VEraseRuntimeData>) override {
        throw Error(Format("step {0}", step));
    }
    void OnProcessPlayGame(int, VEraseMapExtraData&) override { throw Error("step Play"); }
    void OnProcessGameSuccess(Shared<VEraseRuntimeData>) override { throw Error("step Success"); }
    void OnProcessGameFail(Shared<VEraseRuntimeData>, VEraseExitOption) override { throw Error("step Fail"); }
};
}  // namespace

TEST_F(GuestOfALevel, WhoseStepsAllFailStopsNoLevel) {
    VEraseStepHelper::Register(Shared<Broken>::Make());
    Enter(6);
    Win();
    Leave();
    EXPECT_EQ(homecomings, 1);
    Enter(6);
    Lose();
    Leave();
    EXPECT_EQ(results, List<bool>({true, false}));
    for (const char* step : {"GameStart", "Play", "InGame", "Success", "GameComplete", "Fail"})
        EXPECT_TRUE(Logged(Format("step {0}", step))) << step;
}
