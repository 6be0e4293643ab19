// The board inside a level: what flies to the counters must arrive there, and leave nothing behind.
#include "tests/game/board/OnScreen.h"
#include "tests/game/level/LiveLevel.h"

using namespace VMatch3;

struct BoardFlights : LiveLevel {
    static int Plays() { return std::getenv("PLAYS") ? ParseInt(std::getenv("PLAYS")) : 1; }

    static void Film(const std::string& name, double secondsApart) {
        for (int i = 0; i < 12; ++i) {
            World::Run(secondsApart);
            Shot(Format("{0}_{1:D2}", name, i));
        }
    }

    static void ExpectCountersAndViewsInStep() {
        auto board = Controller()->eraseMapBoard();
        World::Run(0.25);  // a tick comes a moment after the last piece
        RunUntil(
            [&] {
                board->prefinedAnim()->HideHint();
                return Misplaced(*board).empty();
            },
            3);
        EXPECT_EQ(Misplaced(*board), "");
        const auto& targets = Play().goal.targets;
        for (int i = 0; i < targets.Count() && !Play().goal.IsCoinGoal; ++i)
            EXPECT_EQ(std::max(0, Hud()->currentTargets()[i].displayNum), std::max(0, targets[i].totalLeft()))
                << NameOf(targets[i].target);
    }

    static bool Act() {
        const VMapArea& area = Controller()->eraseMap()->currentSubArea();
        const Cell cell = area.leftBottom + Cell{Random::Range(0, area.width()), Random::Range(0, area.height())};
        const int choice = Random::Range(0, 6);
        if (choice == 0) Controller()->eraseFlow()->CrossErase(cell);
        if (choice == 1) Controller()->eraseFlow()->Spade(cell);
        if (choice > 1) BeginMove();
        return Settle();
    }

    void PlayOn(int moves) {
        while (moves-- > 0 && !HasFailure() && Act()) ExpectCountersAndViewsInStep();
    }

    void EnterWithGoals(const VEraseMapData& page, const List<std::string>& goals) {
        auto pages = PagesOf(1);
        auto target = pages[0]->targets[0];
        *pages[0] = page;
        pages[0]->limit = 99;
        pages[0]->targets.clear();
        for (const std::string& goal : goals) {
            target.name = goal;
            target.count = 500;
            pages[0]->targets.push_back(target);
        }
        Enter(15, pages);
    }
};

struct BoardFlightsOfLevel : BoardFlights, testing::WithParamInterface<int> {};
INSTANTIATE_TEST_SUITE_P(All, BoardFlightsOfLevel, testing::Range(1, 16));

TEST_P(BoardFlightsOfLevel, BringEachCounterToWhatIsMissing) {
    Enter(GetParam(), PagesOf(GetParam()));
    Shot(Format("whole_{0:D2}", GetParam()));
    PlayOn(Plays() > 1 ? 100 : 6);
}

struct RareGoals {
    int page;
    List<std::string> goals;
};
struct BoardFlightsOfRareGoals : BoardFlights, testing::WithParamInterface<RareGoals> {};
INSTANTIATE_TEST_SUITE_P(All, BoardFlightsOfRareGoals,
                         testing::Values(RareGoals{0, {"NORMAL_A", "BREAD", "MOUSE", "BUBBLE"}},
                                         RareGoals{0, {"NORMAL_A", "JEWELRY_BOX", "COLLECTION", "PAW"}},
                                         RareGoals{0, {"NORMAL_A", "CIRRUS", "COLOR_WOOD", "ANY_SPECIAL"}},
                                         RareGoals{1, {"NORMAL_A", "PACKING_BOX", "BEAR", "STATUE"}},
                                         RareGoals{1, {"NORMAL_A", "BUTTON_CHAIN", "PHONE", "BULB"}},
                                         RareGoals{1, {"NORMAL_A", "JAM", "SPREAD_SAND", "DIAMOND"}},
                                         RareGoals{2, {"NORMAL_A", "BALLOON", "JELLY", "TIRE"}},
                                         RareGoals{2, {"NORMAL_A", "LINE_ERASE", "BOMB", "SQUARE_ERASE"}}),
                         [](const auto& info) { return info.param.goals[1]; });

TEST_P(BoardFlightsOfRareGoals, BringEachCounterToWhatIsMissing) {
    EnterWithGoals(RarePages()[GetParam().page], GetParam().goals);
    PlayOn(Plays() > 1 ? 60 : 6);
    Shot("goals_" + GetParam().goals[1]);
}

TEST_F(BoardFlights, PiecesSwingToTheirCounter) {
    Enter(1, PagesOf(1));
    const VLevelTargetData& goal = Play().goal.targets[0];
    const int before = goal.totalLeft();
    for (BeginMove(); !RunUntil([&] { return goal.totalLeft() < before; }, 4); BeginMove()) ASSERT_TRUE(Settle());
    EXPECT_EQ(Hud()->currentTargets()[0].displayNum, before);
    Film("flight", 0.1);
    ASSERT_TRUE(Settle());
    ExpectCountersAndViewsInStep();
}

TEST_F(BoardFlights, TheBonusTurnsTheMovesLeftIntoSpecials) {
    Enter(3, PagesOf(3));
    ReachGoal();
    const int movesLeft = Play().moveLeft;
    ASSERT_TRUE(RunUntil([&] { return Play().moveLeft < movesLeft - 1; }));
    Film("bonus", 0.3);
    ASSERT_TRUE(RunUntil([&] { return !results.empty(); }, 120));
    EXPECT_EQ(Play().moveLeft, 0);
}
