// The logic, the prompt layer and the counters together.
#include "game/playerdata/VUserDataLogic.h"
#include "game/shop/purchase/VPurchaseLogic.h"
#include "tests/game/ui/Prompts.h"

namespace {
struct RewardOnScreen : Prompts {
    RewardOnScreen() {
        user->BecomeCurrent();
        Add<VUserDataLogic>();
        Add<VPurchaseLogic>();
        World::Run(0.1);
    }
    Own<VUserData> user = Own<VUserData>::Make();
};
}  // namespace

TEST_F(RewardOnScreen, ShowsOnItsCounterWhenItHasLanded) {
    Send(GameEvents::UserAddItemWithAnim::Create(VItemType::COIN, 123, "level"));
    World::Run(1);
    Shot("grant_flying");
    EXPECT_EQ(user->GetCoins(), 323);
    EXPECT_TRUE(IsShown("200"));
    World::Run(1);
    EXPECT_TRUE(IsShown("323"));
}

TEST_F(RewardOnScreen, OfAPurchaseWaitsForItsDialog) {
    Send(GameEvents::UserAcceptIAP::Create(1, "t", VIAPSource::Purchase, "", nullptr, "store"));
    World::Run(3);
    EXPECT_TRUE(IsShown("50")) << "the gems of a new player";
    VUIManager::GetTop()->OnClose();
    World::Run(2.5);
    EXPECT_TRUE(IsShown("110")) << "with the 60 that he bought";
}
