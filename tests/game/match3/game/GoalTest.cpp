#include "game/match3/game/VEraseGoal.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;

struct LevelGoal : Game {
    static VEraseMapData Asking(std::initializer_list<std::pair<const char*, int>> targets) {
        VEraseMapData page = PageOf(4, 2);
        page.targets.clear();
        for (auto& [name, count] : targets) {
            auto& t = page.targets.emplace_back();
            t.name = name;
            t.count = count;
        }
        return page;
    }
    static void AskForSwap(VEraseMapData& page, const char* one, const char* other) {
        page.specialSwapTarget.specialElement1 = one;
        page.specialSwapTarget.specialElement2 = other;
        page.specialSwapTarget.count = 1;
    }
};

TEST_F(LevelGoal, CountsWhatItAsksFor) {
    auto page = Asking({{"NORMAL_A", 3}, {"ANY_SPECIAL", 2}, {"NORMAL_A", 2}, {"JAM", 0}});
    AskForSwap(page, "BOMB", "LINE_ERASE");
    VEraseMap map(page, nullptr, true);
    VEraseGoal goal;
    goal.Load(page, map);
    EXPECT_EQ(goal.resultAbstract(), "NORMAL_A:5,ANY_SPECIAL:2,JAM:0,SPECIAL_SWAP:1,");

    for (int i = 0; i < 3; ++i) goal.CollectElement(VElementName::NORMAL_A, map);
    goal.CollectElement(VElementName::BOMB, map);
    goal.CollectElement(VElementName::NORMAL_B, map);
    EXPECT_EQ(goal.GetTargetLeftBiMsg(), "NORMAL_A_40,ANY_SPECIAL_50,JAM_0,SPECIAL_SWAP_100");
    EXPECT_TRUE(goal.IsUnFinishedTargetElement(VElementName::NORMAL_A));
    EXPECT_FALSE(goal.IsUnFinishedTargetElement(VElementName::NORMAL_B));

    const auto saved = goal.SaveTarget();
    for (int i = 0; i < 9; ++i) {
        goal.CollectElement(VElementName::NORMAL_A);
        goal.CollectElement(VElementName::LINE_H, map);
    }
    goal.SwapElement(VElementName::BOMB, VElementName::BOMB);
    EXPECT_FALSE(goal.IsTargetFinished());
    goal.SwapElement(VElementName::LINE_V, VElementName::BOMB);
    EXPECT_TRUE(goal.IsTargetFinished());
    EXPECT_EQ(goal.totalLeftTargetsCount(), 0) << "nothing counts beyond the need";
    goal.LoadTarget(saved);
    EXPECT_EQ(goal.GetTargetRemainCount(VLvTarget::NORMAL_A), 2);
}

TEST_F(LevelGoal, AsksForTheSpecialPairOfItsOwnPageOnly) {
    auto first = Asking({}), second = Asking({});
    AskForSwap(first, "BOMB", "LINE_ERASE");
    AskForSwap(second, "BOMB", "BOMB");
    VEraseMap map(first, nullptr, true);
    VEraseGoal goal;
    goal.Load(first, map);
    goal.Load(second, map);
    goal.SwapElement(VElementName::LINE_V, VElementName::BOMB);
    EXPECT_FALSE(goal.IsTargetFinished());
    goal.SwapElement(VElementName::BOMB, VElementName::BOMB);
    EXPECT_TRUE(goal.IsTargetFinished());
}

TEST_F(LevelGoal, IsMetInEachSubAreaOnTheWay) {
    auto page = Asking({{"NORMAL_A", 20}, {"SAND", 3}, {"SPREAD_SAND", 2}});
    page.subAreaWidth = 2;
    page.subAreaHeight = 2;
    page.subAreas.emplace_back().basePoint = {2, 0};
    auto& sand = page.layers.emplace_back();
    sand.layer = "SAND";
    sand.elements = {"SAND_L1", "SPREAD_SAND", "SAND_L1", "SAND_L2", "NULL", "NULL", "NULL", "SPREAD_SAND"};
    VEraseMap map(page, nullptr, true);
    Logged("shuffleRound");  // so small an area has no move
    VEraseGoal goal;
    goal.Load(page, map);
    auto needs = [&] {
        List<int> all;
        for (auto& t : goal.targets) all.push_back(t.areaNeed);
        return all;
    };
    EXPECT_EQ(needs(), (List<int>{20, 1, 1}));
    goal.IncreaseTarget(VLvTarget::SAND, 2);
    EXPECT_EQ(goal.GetTargetRemainCount(VLvTarget::SAND), 2) << "up to what the sub-area has";
    goal.IncreaseTarget(VLvTarget::NORMAL_A, 20);
    goal.IncreaseTarget(VLvTarget::SPREAD_SAND, 1);
    EXPECT_TRUE(goal.IsTargetAreaFinished());
    EXPECT_FALSE(goal.IsTargetFinished());

    map.MoveToNextArea();
    EXPECT_TRUE(goal.NextArea(map));
    EXPECT_EQ(needs(), (List<int>{20, 3, 2}));
    map.RemoveElement({1, 0}, VElementLayer::SAND);
    goal.GenerateElement(VElementName::SPREAD_SAND, map);
    EXPECT_EQ(goal.GetTargetRemainCount(VLvTarget::SPREAD_SAND), 1) << "what the board holds is left";
    EXPECT_FALSE(goal.NextArea(map));
}

TEST_F(LevelGoal, NeverHasEnoughCoins) {
    auto page = Asking({{"COIN", 1}});
    VEraseMap map(page, nullptr, true);
    VEraseGoal goal;
    goal.Load(page, map);
    goal.IncreaseTarget(VLvTarget::COIN, 5);
    EXPECT_EQ(goal.GetTargetRemainCount(VLvTarget::COIN), -4);
    EXPECT_FALSE(goal.IsTargetFinished());
    EXPECT_TRUE(goal.IsCoinGoal);
    EXPECT_EQ(goal.GetTargetLeftBiMsg(), "");
    page.targets.clear();
    goal.Load(page, map);
    EXPECT_TRUE(goal.IsTargetFinished()) << "nothing is asked";
}
