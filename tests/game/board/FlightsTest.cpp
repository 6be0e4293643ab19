// The board inside a level: what flies to the counters must arrive there, and leave nothing behind.
#include "game/board/views/VEraseFlyElement.h"
#include "tests/game/board/OnScreen.h"
#include "tests/game/level/LiveLevel.h"

using namespace VMatch3;

struct BoardFlights : LiveLevel {
    static void Film(const std::string& name, double secondsApart) {
        for (int i = 0; i < 12; ++i) {
            World::Run(secondsApart);
            Shot(Format("{0}_{1:D2}", name, i));
        }
    }

    static void ExpectCountersAndViewsInStep() {
        auto board = Controller()->eraseMapBoard();
        World::Run(0.25);  // a check mark comes a moment after the last piece
        RunUntil(
            [&] {
                board->prefinedAnim()->HideHint();
                return Misplaced(*board).empty();
            },
            3);
        EXPECT_EQ(Misplaced(*board), "");
        const auto& targets = Play().goal.targets;
        for (int i = 0; i < targets.Count() && !Play().goal.IsCoinGoal; ++i)
            EXPECT_EQ(std::max(0, Hud()->Goals()->currentTargets()[i].displayNum), std::max(0, targets[i].totalLeft()))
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

    void EnterWithEvents(const Shared<VEraseMapExtraData>& settings) {
        auto pages = PagesOf(1);
        pages[0]->limit = 99;
        pages[0]->targets[0].count = 500;
        ReachLevel(15);
        Send(GameEvents::EraseStartGame::Create(15, pages, settings, {}, 0, VGameMode::NORMAL));
        ASSERT_TRUE(Settle());
    }
    static bool Shows(const std::string& fx) { return EffectsOn(*Controller()->eraseMapBoard()).Contains(fx); }
    static void PlayUntil(const Function<bool()>& happened) {
        for (BeginMove(); !RunUntil(happened, 4); BeginMove()) ASSERT_TRUE(Settle());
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
INSTANTIATE_TEST_SUITE_P(All, BoardFlightsOfLevel, testing::Range(1, LAST_LEVEL + 1));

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

TEST_F(BoardFlights, TheLastPieceTakesTheNumberWithItBeforeTheCheckMarkComes) {
    Enter(1, PagesOf(1));
    const M3Target& counter = Hud()->Goals()->currentTargets()[0];
    PlayUntil([&] { return counter.displayNum < 1; });
    EXPECT_FALSE(counter.reach->ActiveItself());
    World::Run(0.5);
    EXPECT_TRUE(counter.reach->ActiveItself());
}

TEST_F(BoardFlights, PiecesSwingToTheirCounter) {
    Enter(1, PagesOf(1));
    const VLevelTargetData& goal = Play().goal.targets[0];
    const int before = goal.totalLeft();
    PlayUntil([&] { return goal.totalLeft() < before; });
    EXPECT_EQ(Hud()->Goals()->currentTargets()[0].displayNum, before);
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

TEST_F(BoardFlights, AFestivalsCurrencyIsCountedWhereItLands) {
    auto settings = Shared<VEraseMapExtraData>::Make();
    settings->currencyId = 1;
    settings->currencyPercent = 60;
    settings->currencyIcon = "gift";
    EnterWithEvents(settings);
    const Ref<Text> counter = Hud()->object->FindBelow<Text>("festivalText");
    PlayUntil([] { return Play().festivalCurrencyCount > 0; });
    EXPECT_EQ(counter->text, "0");
    Film("currency", 0.1);
    ASSERT_TRUE(Settle());
    World::Run(1);
    EXPECT_EQ(counter->text, std::to_string(Play().festivalCurrencyCount));
}

TEST_F(BoardFlights, EachForkArrivesAtTheCakesPot) {
    auto settings = Shared<VEraseMapExtraData>::Make();
    settings->isBakeCakeOpen = true;
    settings->BakeCakeId = 1;
    int landed = 0;
    VEventManager::Instance()->Listen<BakeCakeEvents::eraseBakeCakeFork>([&](auto&) { ++landed; });
    EnterWithEvents(settings);
    PlayUntil([] { return Play().bakeCakeForkCount > 0; });
    ASSERT_TRUE(RunUntil([&] {
        const auto copies = Controller()->eraseMapBoard()->object->GetBelow<VEraseFlyElement>();
        return std::ranges::any_of(copies, [](auto& copy) { return copy->mainIcon->sprite.ends_with("bake_cake"); });
    }));
    Film("fork", 0.07);
    ASSERT_TRUE(Settle());
    World::Run(1);
    EXPECT_EQ(landed, Play().bakeCakeForkCount);
}

TEST_F(BoardFlights, WhatATournamentCountsRisesFromItsCell) {
    auto settings = Shared<VEraseMapExtraData>::Make();
    settings->isTournamentOpend = true;
    settings->tourmentElement = "square";
    EnterWithEvents(settings);
    Controller()->eraseMapBoard()->prefinedAnim()->AddTournamentScore(VElementName::NORMAL_E, {2, 2}, 0);
    World::Run(0.1);
    EXPECT_FALSE(Shows("Award_icon"));
    Controller()->eraseMapBoard()->prefinedAnim()->AddTournamentScore(VElementName::SQUARE_ERASE, {2, 2}, 0);
    Film("tournament", 0.1);
    EXPECT_TRUE(Shows("Award_icon"));
}

TEST_F(BoardFlights, AFullMeterSendsItsPlanesAndGetsItsOwnBack) {
    EnterWithEvents(Shared<VEraseMapExtraData>::Make());
    const Ref<SceneObject> onTheMeter = Hud()->object->FindBelow("energyAnim");
    Play().IncreaseScore(999);
    PlayUntil([] { return Shows("fx_energy_rocket"); });
    EXPECT_FALSE(onTheMeter->Active());
    Film("energy", 0.19);
    ASSERT_TRUE(Settle());
    EXPECT_TRUE(onTheMeter->Active());
    ExpectCountersAndViewsInStep();
}

// The goal takes no more than its sub-area holds: sand that went early would be missing in the end.
TEST_F(BoardFlights, NothingReachesIntoTheNextSubArea) {
    Enter(7, PagesOf(7));
    World::Run(2);
    const VEraseMap& map = *Controller()->eraseMap();
    const auto sandAhead = [&] { return map.CountTargetInMapArea(map.lastSubArea(), VLvTarget::SAND); };
    const int before = sandAhead();
    std::string booster;
    for (Cell cell : map.lastSubArea().Columns()) {
        Controller()->OnBooster("in_line_erase");
        EXPECT_FALSE(Controller()->BoosterTapElement(cell, booster));
    }
    Controller()->OnEndBooster();
    for (int move = 0; move < (Plays() > 1 ? 100 : 6) && !map.isLastArea(); ++move) {
        ASSERT_EQ(sandAhead(), before);
        if (!Act()) break;
    }
}
