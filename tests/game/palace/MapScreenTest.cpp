// The palace's map under a player's finger.
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/palace/VPalaceHelper.h"
#include "tests/game/palace/OnTheMap.h"

namespace {
using Place = OnTheMap::Place;
struct PalaceMapScreen : OnTheMap {
    static constexpr Place First{1, 1, -1, -1}, Second{1, 2, -1, -1}, Chest{1, -1, -1, 1}, Next{2, 1, -1, -1};
};
}  // namespace

TEST_F(PalaceMapScreen, ALevelIsPlayedAndLeadsBack) {
    Enter();
    Tap(First);
    ASSERT_EQ(Top(), "Main_Palace_Game_Start_Dialog");
    Shot("palace_start");
    ExpectUsable(VUIManager::GetTop());
    const int energy = Record().EnergyData.EnergyNum();
    TapOn("开始");
    ASSERT_TRUE(RunUntil([this] { return IsPlayable() && !isFading; })) << VUIManager::DumpUIStack();
    EXPECT_EQ(Record().EnergyData.EnergyNum(), energy - 1);
    LiveLevel::Win();
    Leave();
    Settle();
    Shot("palace_won");
    EXPECT_EQ(Shown(First) + Shown(Second), "PassedActivated");

    Tap(Second);
    TapOn("开始");
    ASSERT_TRUE(RunUntil([this] { return IsPlayable() && !isFading; })) << VUIManager::DumpUIStack();
    Lose();
    Shot("palace_again");
    Leave();
    Settle();
    EXPECT_EQ(Shown(First) + Shown(Second), "PassedActivated");
    EXPECT_EQ(Record().EnergyData.EnergyNum(), energy - 2);
}

TEST_F(PalaceMapScreen, FromTheFirstLevelToTheNextSection) {
    Enter();
    Shot("palace_map");
    EXPECT_EQ(Map()->ValidateTemplateAndConfig(), List<std::string>());
    EXPECT_EQ(Shown(First) + Shown(Second) + Shown(Chest) + Shown(Next), "ActivatedLockedLockedHide");
    Tap(First);
    EXPECT_EQ(Top(), "Main_Palace_Game_Start_Dialog");
    RemoveTop();

    for (int level = 1; level <= 5; ++level) Win({1, level, -1, -1});
    Shot("palace_map_chest");
    EXPECT_EQ(Shown({1, 5, -1, -1}) + Shown(Chest) + Shown(Next), "PassedWaitOpenHide");
    const int64_t coins = user->GetCoins();
    Tap(Chest);
    ASSERT_TRUE(VUIManager::GetTop().as<VChestRewardDialog>());
    EXPECT_GT(user->GetCoins(), coins) << "in the very call that opens it";
    EXPECT_FALSE(CanTouch());
    World::Run(1);
    VUIManager::GetTop()->OnClose();
    Settle();
    Shot("palace_map_section");
    EXPECT_EQ(Shown(Chest) + Shown(Next), "DoneActivated");
    Tap(Next);
    EXPECT_EQ(Top(), "Main_Palace_Game_Start_Dialog");
}
