/*
 * Uses boosters on boards: those tapped onto a cell, the shuffle, and those placed from a list or
 * for a win streak. Apart from the tapped ones, the tests let the board settle first, call the
 * booster on play.flow and then read the board, a count or play.ended. A win streak takes two
 * calls: GetConstantWinAffectZCoordinate turns a table row into moves and cells, and
 * ConstantWinBoosterAction puts the pieces on such cells.
 */
#include "game/match3/model/VEraseElementKinds.h"
#include "game/match3/model/VEraseRandom.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;
struct Boosters : Game {
    static VEraseMapData PageWithRoom() {  // boosters may be placed on every cell
        VEraseMapData page = PageOf(7, 7);
        page.itemBoosterConfig.normal = 10;
        return page;
    }
};

// Use points to a member of VEraseFlow, so that one loop serves all three boosters. The cross at
// {2, 1} hits row 1 and column 2: both C, the A and the s go, Bw2 drops to Bw, and Di, where the
// two lines meet, is hit just once and becomes D.
TEST_F(Boosters, HitWhatThePlayerTaps) {
    using Use = bool (VEraseFlow::*)(VCoordinate);
    constexpr const char* board = R"(
        A  B  C D
        Bw2 C Di A
        C  D  s B )";
    struct {
        const char* what;
        Use use;
        VCoordinate co;
        bool isUsed;
        const char* after;
    } cases[] = {
        {"a hammer", &VEraseFlow::Spade, {1, 1}, true, R"(
            A   B   C   D
            Bw2 .   Di  A
            C   D   s   B )"},
        {"a hammer on wood", &VEraseFlow::Spade, {0, 1}, true, R"(
            A  B  C  D
            Bw C  Di A
            C  D  s  B )"},
        {"a cross", &VEraseFlow::CrossErase, {2, 1}, true, R"(
            A  B  .  D
            Bw .  D  .
            C  D  .  B )"},
        {"a bomb for a piece", &VEraseFlow::BoomSet, {1, 1}, true, R"(
            A   B   C   D
            Bw2 *   Di  A
            C   D   s   B )"},
        {"but not under wood", &VEraseFlow::BoomSet, {0, 1}, false, R"(
            A   B   C   D
            Bw2 C   Di  A
            C   D   s   B )"},
        {"nor beyond the board", &VEraseFlow::Spade, {9, 1}, false, R"(
            A   B   C   D
            Bw2 C   Di  A
            C   D   s   B )"},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        Playing play(board);
        // Without drops the holes stay where the booster made them, as the expected drawings show
        // them.
        play.flow.DisableDrop();
        play.flow.WaitForInput();
        EXPECT_EQ((play.flow.*c.use)(c.co), c.isUsed);
        // A booster that was used keeps the flow busy until its effect has played; a refused one
        // must leave the flow waiting, or the player would be locked out.
        EXPECT_EQ(play.flow.isWaitingForInput(), !c.isUsed);
        for (int i = 0; i < 200; ++i) {
            // Resumed before each tick, so that a pause of the timeline cannot keep the effect
            // from playing to its end.
            play.flow.timeline().ResumeTimeline();
            play.flow.timeline().Tick();
        }
        EXPECT_BOARD(play.map, c.after);
        // A booster must not be charged as a move.
        EXPECT_EQ(play.runtime.moveUsed, 0);
    }
}

TEST_F(Boosters, ShuffleOnceIntoTheBoardOfATutorial) {
    VEraseRandom::generator.SetSeed(1);
    auto settings = Shared<VEraseMapExtraData>::Make();
    auto layout = Shared<VEraseMapData>::Make(PageOf(4, 2, "NORMAL_B"));
    settings->firstShuffleMap = layout;
    Playing play("A B C D \n C A A -", false, settings);
    play.flow.DisableDrop();
    play.Settle();
    EXPECT_TRUE(play.flow.Shuffle({0, 0}));
    // Compared before Settle, since the row of B would match at once. The seven plain pieces take
    // the B of the layout, while the line piece at {3, 0} stays as it is.
    EXPECT_BOARD(play.map, "B B B B \n B B B -");
    play.Settle();
    // The flow clears the layout in the very settings object that the test holds, so it serves for
    // one shuffle and a later one finds none.
    EXPECT_FALSE(settings->firstShuffleMap);
}

TEST_F(Boosters, ArePlacedInTheOrderOfTheirWorth) {
    VEraseRandom::generator.SetSeed(1);
    Random::Seed(1);
    Playing play(PageWithRoom());
    play.Settle();
    List<ReplaceBooster> boosters{{ReplaceBoosterGetType::FESTIVAL, "color_erase"},
                                  {ReplaceBoosterGetType::Buy, "pre_double_bomb"}};
    // The result counts the pieces placed, not the boosters: two bombs from pre_double_bomb and
    // one piece from color_erase make 3. The list is sorted in place, which is why the bought
    // booster then stands first.
    EXPECT_EQ(play.flow.ReplaceBoosterItems(true, boosters, false), 3);
    EXPECT_EQ(boosters[0].boosterName, "pre_double_bomb");
    EXPECT_EQ(play.map.CountElementOfName(VElementName::BOMB, VElementLayer::OBJECT), 2);
    boosters = {{ReplaceBoosterGetType::Buy, "more_step"}};
    // more_step puts nothing on the board, so nothing is counted.
    EXPECT_EQ(play.flow.ReplaceBoosterItems(false, boosters, true), 0);
}

TEST_F(Boosters, OfAWinStreakArePlacedAsItsRowSays) {
    VEraseRandom::generator.SetSeed(1);
    Random::Seed(1);
    Playing play(PageWithRoom());
    play.Settle();
    Fill(const_cast<VTableConstantWin&>(VTableManager::GetConstantWin()), {{{"ID_ID", "1"},
                                                                            {"ID_EXTRA_BOOSTER_1", "add_steps"},
                                                                            {"ID_EXTRA_BOOSTER_NUM_1", "2"},
                                                                            {"ID_EXTRA_BOOSTER_2", "bomb"},
                                                                            {"ID_EXTRA_BOOSTER_NUM_2", "2"}}});
    auto reward = play.flow.GetConstantWinAffectZCoordinate(VTableManager::GetConstantWinByID(1), true);
    // The row holds two pairs of name and number. add_steps with 2 comes back as two moves and
    // takes no cell, while bomb with 2 comes back as two cells, still to be filled by the call
    // below.
    EXPECT_EQ(reward.addSteps, 2);
    EXPECT_EQ(reward.cells.Count(), 2);
    EXPECT_TRUE(play.flow.ConstantWinBoosterAction(reward.cells, true));
    EXPECT_EQ(play.map.CountElementOfName(VElementName::BOMB, VElementLayer::OBJECT), 2);
    EXPECT_TRUE(play.flow.ConstantWinBoosterAction({{{0, 0}, VElementName::NULL_}}, false)) << "a plane";
    play.Settle();
    // Without a row, as when there is no streak, the answer must be empty and the null pointer
    // must do no harm.
    EXPECT_EQ(play.flow.GetConstantWinAffectZCoordinate(nullptr, true).boosters.Count(), 0);
}

TEST_F(Boosters, PlacedOnTheLastPieceThatTheGoalAsksForTheyWin) {
    VEraseMapData page = PageWithRoom();
    page.targets[0].name = "NORMAL_A";
    Playing play(page);
    play.Settle();
    // A piece that a bomb replaces counts for the goal. Thirty bombs on 49 cells use up the A
    // pieces that the target asks for, and as no move is made, the win has to come from the
    // placing.
    List<ReplaceBooster> boosters(30, {ReplaceBoosterGetType::Buy, "bomb"});
    play.flow.ReplaceBoosterItems(false, boosters, false);
    play.Settle();
    EXPECT_EQ(play.ended, true);
}

TEST_F(Boosters, OfAWinStreakWinOnTheLastPieceOfTheGoal) {
    VEraseMapData page = PageOf(7, 7);
    page.targets[0].name = "NORMAL_A";
    Playing play(page);
    play.Settle();
    Dict<VCoordinate, VElementName> cells;
    // Bombs on all 49 cells replace whatever A pieces there are, so the goal is met in the midst
    // of one call that still has cells to fill.
    for (VCoordinate co : play.map.Area().Columns()) cells[co] = VElementName::BOMB;
    play.flow.ConstantWinBoosterAction(cells, true);
    play.Settle();
    // Compared with true, because a lost page sets ended as well.
    EXPECT_EQ(play.ended, true);
}

TEST_F(Boosters, PlacedOnPiecesThatSetOffAnEnergyBombTheyLeaveNoHoles) {
    Playing play(PageOf(7, 7));
    play.Settle();
    // Asserted, since the cast below relies on the energy bomb really standing at {3, 3}.
    ASSERT_TRUE(play.flow.ConstantWinBoosterAction({{{3, 3}, VElementName::ENERGYBOMB_A}}, true));
    auto* bomb = static_cast<VEraseEnergyBombElement*>(play.map.GetElement({3, 3}, VElementLayer::OBJECT));
    // One unit is left, so the next A piece that goes sets the bomb off.
    bomb->energy = 1;
    for (VCoordinate co : play.map.Area().Columns()) {
        if (play.map.GetElement(co, VElementLayer::OBJECT)->name != VElementName::NORMAL_A) continue;
        // The bomb takes the place of an A and thereby sets off the energy bomb while the placing
        // is still under way. The loop stops after this one, as a single A is enough.
        ASSERT_TRUE(play.flow.ConstantWinBoosterAction({{co, VElementName::BOMB}}, true));
        break;
    }
    for (int tick = 0; tick < 500; ++tick) play.flow.timeline().Tick();
    EXPECT_TRUE(play.flow.isWaitingForInput());
    EXPECT_EQ(play.map.CountElementOfName(VElementName::ENERGYBOMB_A, VElementLayer::OBJECT), 0);
    // After the explosion and the refill each cell must hold a piece again; a cell that was left
    // held would show up here as a hole.
    for (VCoordinate co : play.map.Area().Columns())
        EXPECT_TRUE(play.map.GetElement(co, VElementLayer::OBJECT)) << co.x << ", " << co.y;
}
