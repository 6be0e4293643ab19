// Who runs out of something in a level is led to more of it, in the real game.
#include "game/level/hud/VM3BoosterBtn.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/game/shop/Customer.h"

struct NothingLeft : Customer {
    static void Begin(int energy) {
        Player().ModifyGems(-Player().GetGems(), true);
        Player().m3UserData->ClearBoosters();
        for (auto booster : VTableManager::GetBooster().entries) Player().m3UserData->UnlockBooster(booster->Id);
        Player().energyData->DecreaseEnergy(Player().energyData->curValue() - energy);
        Send(GameEvents::EraseDirectlyStart::Create(Player().GetLevel()));
        ASSERT_TRUE(RunUntil(LiveLevel::IsPlayable)) << VUIManager::DumpUIStack();
    }
    static void TapBooster(const std::string& id) {
        for (auto& button : LiveLevel::Hud()->object->GetBelow<VM3BoosterBtn>())
            if (button->boosterId == id) TapOn(button->object);
        World::Run(1);
    }
    static int Boosters(const std::string& id) { return Player().m3UserData->GetBoosterCount(id); }
};

TEST_F(NothingLeft, ABoosterIsBoughtInTheStoreOrForGems) {
    ArriveAt(29);
    Begin(5);
    TapBooster("in_one_erase");
    EXPECT_EQ(Top(), "Game_Buy_Booster_Package_Dialog");
    LookAt("nothing_left_booster");
    Tap("OnBuyPackage");
    Pay();
    Shot("nothing_left_booster_bought");
    EXPECT_GT(Boosters("in_one_erase"), 0);
    EXPECT_EQ(Top(), "Game_Dialog") << "he aims with it";
    TapBooster("in_one_erase");  // puts it back

    Player().ModifyGems(50, true);
    TapBooster("in_line_erase");
    EXPECT_EQ(Top(), "Game_Buy_Booster_2type_Dialog");
    LookAt("nothing_left_booster_for_gems");
    Tap("OnBuyOne");
    EXPECT_EQ(Boosters("in_line_erase"), 1);
}

TEST_F(NothingLeft, MovesAndEnergyAreOffered) {
    ArriveAt(29);
    LiveLevel::MakeHard(29);  // with a badge above its number
    Begin(1);
    LiveLevel::Play().CostMoveOrTime(999);
    LiveLevel::BeginMove();
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Continue_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    LookAt("nothing_left_moves");
    Tap("OnPurchase");
    EXPECT_EQ(Top(), "Main_Shop_Dialog");
    VUIManager::OnBackKey();
    World::Run(1.5);
    Tap("OnClose");
    ASSERT_TRUE(LiveLevel::WaitFor("Game_Lose_Restart_Dialog")) << VUIManager::DumpUIStack();
    World::Run(1);
    LookAt("nothing_left_energy");
    Tap("Play");
    EXPECT_EQ(Top(), "Main_Energy_Details_Dailog");
}
