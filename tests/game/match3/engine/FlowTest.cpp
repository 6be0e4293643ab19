/*
 * Drives the flow of a board: swaps and cascades, responses, messages, combos, the end of a page
 * and the bonus mode. What the flow does is laid on a timeline and happens as that is ticked.
 * Playing's Settle and Swap tick until the board rests, whereas tests that care about the moment
 * tick by themselves and read the state in between. Results are read from the drawn board, from
 * how long cells are held, or from play.ended. In drawings x counts from the left and y from the
 * bottom row.
 */
#include "game/match3/engine/MagicSegments.h"
#include "game/match3/engine/VPatternHelper.h"
#include "game/match3/model/VEraseRandom.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;
struct EraseFlow : Game {};

// In the last case the swap puts A A A into row 1. When they go, the two B above fall onto the B
// at the bottom and match in their turn, which empties the left column. D and E then slide into it
// from the middle column, and C from the right column comes to rest on the C in the middle.
TEST_F(EraseFlow, SwapsErasesAndCascades) {
    struct {
        const char *what, *before;
        VCoordinate from, to;
        bool isValid;
        const char* after;
    } cases[] = {
        {"a match goes, and what lies above falls",
         R"(
            C D C
            D C D
            A B A
            C A D )",
         {1, 0},
         {1, 1},
         true,
         R"(
            . . .
            C D C
            D C D
            C B D )"},
        {"no match: back again",
         R"(
            C D C
            D B D
            A C A )",
         {0, 0},
         {1, 0},
         false,
         R"(
            C D C
            D B D
            A C A )"},
        {"what falls matches again, and its neighbours slide into the gap",
         R"(
            B E C
            B D F
            A A D
            B C A )",
         {2, 0},
         {2, 1},
         true,
         R"(
            . . .
            . . .
            E C F
            D C D )"},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        Playing play(c.before);
        // Playing's Swap plays on until the board rests, so the drawing can be compared at once;
        // after an invalid swap it must equal the one before.
        EXPECT_EQ(play.Swap(c.from, c.to), c.isValid);
        EXPECT_BOARD(play.map, c.after);
    }
}

// Any move that a player could make, on boards with something of everything. Settle checks that nothing is left held.
TEST_F(EraseFlow, RandomPlaysSettleAndEnd) {
    const char* boards[] = {R"(
        ? ? ? ? ? ? ?
        ? ? ? ? ? ? ?
        ? ? ? ? ? ? ?
        ? ? ? ? ? ? ?
        ? ? ? ? ? ? ?
        ? ? ? ? ? ? ?
        ? ? ? ? ? ? ? )",
                            R"(
        ? ?  ?  ?   ?  ?  ?
        ? Ai Bi Aj2 Cj ?  ?
        ? .w ~  ~   ?  Ac Bc2
        s ?  ?  Bn  An ?  t
        _ ?  ?u ?s3 ?s ?g _
        _ d  o  ?k  h3 b  _
        _ ?  p  m   x  .w3 _ )",
                            R"(
        ? ?  ?  ? ?  ?  ?
        ? -  |  ? *  @  +
        ? Ai Bi _ Ci Di ?
        l ?  ?  _ ?  ?  l
        ? ?k ?  _ ?  ?m ?
        ? ?  ?  ? ?  ?  ?
        ? ?  ?  ? ?  ?  ? )"};
    for (int seed = 1; seed <= 30; ++seed) {
        SCOPED_TRACE(seed);
        // Both generators are seeded, so that a failure can be repeated from the seed in its
        // trace.
        VEraseRandom::generator.SetSeed(seed);
        Random::Seed(seed);
        // The seed picks one of three boards and, by being odd or even, whether it is an AI run.
        // As 2 and 3 share no factor, the 30 seeds meet each of the six pairs five times.
        Playing play(boards[seed % 3], true);
        play.flow.Configure({.IsAiRun = seed % 2 == 1});
        for (play.Settle(); !play.ended;) {
            auto moves = play.map.GetAllHintMoves();
            // A board at rest must offer a move unless the page has ended; otherwise the player
            // would be stuck.
            ASSERT_FALSE(moves.empty()) << Drawn(play.map);
            auto& move = VEraseRandom::RandomElement(moves);
            std::string before = Drawn(play.map);
            ASSERT_TRUE(play.Make(move)) << move.from.ToString() << move.to.ToString() << "\n" << before;
            // Failures of EXPECT inside the play do not stop a test, so they are asked for after
            // each move, while the move and the board before it can still be printed.
            ASSERT_FALSE(HasFailure()) << move.from.ToString() << move.to.ToString() << "\n" << before;
        }
    }
}

// ---- responses ----
struct Responses : Game {};

TEST_F(Responses, WhatNoLongerAppliesIsSkipped) {
    Playing play("A B");
    VEraseElement& a = play.board().At(0, 0);
    EXPECT_TRUE(play.flow.PlayRsp(VEraseMsgResponse().Erase(a)).empty());
    EXPECT_BOARD(play.map, ". B");
    // B is moved to where A stood. An erase that went by the place alone would now take B, so the
    // response for the old piece must find that it no longer applies.
    VEraseElement* moved = play.map.RemoveElement({1, 0}, VElementLayer::OBJECT);
    play.map.PlaceElement({0, 0}, moved);
    play.flow.PlayRsp(VEraseMsgResponse().Erase(a));
    EXPECT_BOARD(play.map, "B .");

    auto never = [](const VEraseMap&, VCoordinate) { return false; };
    VEraseMsgResponse gens;
    // The condition of the second sand is asked when the response is played and refuses it, so one
    // of the two is made. Played again, the first is refused too, because its cell already has
    // sand.
    gens.Gen({0, 0}, VElementName::SAND_L1).Gen({1, 0}, VElementName::SAND_L1, 0, never);
    EXPECT_EQ(play.flow.PlayRsp(gens).Count(), 1);
    EXPECT_EQ(play.flow.PlayRsp(gens).Count(), 0);
    EXPECT_BOARD(play.map, "Bs .");
}

TEST_F(Responses, AChangedElementTakesThePlaceOfTheOld) {
    Playing play("A Aj2");
    VEraseElement& a = play.board().At(0, 0);
    // State of the old piece which the new one must inherit: the drop flag and the memory that
    // origin 7 has hit it.
    a.isCycleDrop = true;
    a.HandleOriginMsg(7, 0);
    VEraseElement* seen = nullptr;
    VEraseMsgResponse r;
    // The callback receives the new element, the same one that PlayRsp returns, so that a caller
    // can still adjust it.
    r.Modify(a, VElementName::LINE_H, 0, {}, [&](VEraseElement& made) { seen = &made; });
    r.Modify(play.board().At(1, 0, VElementLayer::JELLY), VElementName::JELLY_L1);
    auto made = play.flow.PlayRsp(r);
    EXPECT_BOARD(play.map, "- Aj");
    ASSERT_EQ(made[0], seen);
    EXPECT_TRUE(seen->isCycleDrop);
    // Refused, since the old piece already took origin 7. If the memory were lost, one chain could
    // hit a piece again just after changing it.
    EXPECT_FALSE(seen->HandleOriginMsg(7, 1));
    EXPECT_EQ(seen->GetCommonValue(VEraseElement::MATCHING_STATE), static_cast<int>(MatchingState::Modify));
}

TEST_F(Responses, ADecorationAreaOpensWhenItsTargetsAreMet) {
    Playing play("A B A");
    // The area closes the cell at {2, 0} until one B has been erased, and erasing the B in the
    // middle is what meets it.
    DecorationArea& area = play.map.decorationAreaList.emplace_back();
    area.width = area.height = 1;
    area.leftBottom = {2, 0};
    area.targets[0] = {VDecorationAreaTarget::NORMAL_B, 1, 0};
    play.flow.PlayRsp(VEraseMsgResponse().Erase(play.board().At(1, 0)));
    // The area is still closed after 74 ticks and opens with the 75th. Meanwhile the flow must
    // neither take input nor end the page.
    for (int i = 0; i < 74; ++i) play.flow.timeline().Tick();
    EXPECT_FALSE(play.map.IsInside({2, 0}));
    EXPECT_FALSE(play.flow.isWaitingForInput() || play.ended);
    play.flow.timeline().Tick();
    EXPECT_TRUE(play.map.IsInside({2, 0}));
}

// ---- messages ----
TEST_F(EraseFlow, AMatchTellsItsNeighboursButNotThroughANet) {
    Playing play(R"(
        B B  B B
        A An A B
        B B  B Bn )");
    auto match = VPatternHelper::CreateEraseMsg(MSG_THREE, {{0, 1}, {1, 1}, {2, 1}});
    VEraseMsgResponse r;
    play.flow.DealOnePattern(*match, r);
    auto notice = std::ranges::find(r.patterns, MSG_NEIGHBOR_NOTIFY, [](auto& m) { return m->msg; });
    ASSERT_NE(notice, r.patterns.end());
    // A net on {1, 1} keeps its notices in, so {1, 2} and {1, 0} are missing. The other two pieces
    // of the match tell their free neighbours, and the matched cells are not told themselves.
    EXPECT_EQ((*notice)->elements, (List<VCoordinate>{{0, 2}, {0, 0}, {2, 2}, {2, 0}, {3, 1}}));
    EXPECT_EQ((*notice)->color, 1);
}

TEST_F(EraseFlow, CellsAreHeldUntilTheLastMessageHasLeftThem) {
    Playing play("A B C");
    VEraseElement& b = play.board().At(1, 0);
    VEraseCell& cell = *play.map.GetCell({1, 0});
    // The first message lasts 2 + 3 ticks and the second 4 + 6. The cell therefore counts two
    // blocks for five ticks and one for five more, and is free at the eleventh reading. The place
    // {9, 9} lies off the board and must be passed over.
    play.flow.InsertMatchSegment(VPatternHelper::CreateEraseMsg(MSG_EMPTY, {{1, 0}, {9, 9}}, 2, 3),
                                 MatchingState::Drop);
    play.flow.InsertMatchSegment(VPatternHelper::CreateEraseMsg(MSG_EMPTY, {{1, 0}}, 4, 6));
    std::string held;  // in each tick BlockCount and MATCHING
    for (int i = 0; i < 11; ++i, play.flow.timeline().Tick())
        held += Format("{0}{1} ", cell.BlockCount, b.GetCommonValue(VEraseElement::MATCHING));
    EXPECT_EQ(held, "21 21 21 21 21 10 10 10 10 10 00 ");
}

TEST_F(EraseFlow, AComboGoesOnAfterAShortPause) {
    Playing play("A");
    Clock::time = 100;
    EXPECT_EQ(play.flow.Combo(), 1);
    // A pause of 1.5 still continues the combo, while 1.6 after the last one starts again at 1.
    Clock::time += 1.5;
    EXPECT_EQ(play.flow.Combo(), 2);
    Clock::time += 1.6;
    EXPECT_EQ(play.flow.Combo(), 1);
}

TEST_F(EraseFlow, InATutorialNothingMatchesWhileOthersStillFall) {
    struct Taught : Playing {
        using Playing::Playing;
        bool IsTutorialRunning() override { return isTaught; }
        bool isTaught = false;
    };
    for (bool isTaught : {false, true}) {
        // The three A match at once, while B has two cells to fall behind the gap. In a tutorial
        // the match waits until nothing falls, so after three ticks no round has been counted;
        // otherwise one has. In the end both boards look the same.
        Taught play("A _ B\nA _ .\nA _ .");
        play.flow.Configure({});
        play.isTaught = isTaught;
        for (int tick = 0; tick < 3; ++tick) play.flow.timeline().Tick();
        EXPECT_EQ(play.flow.autoEraseRound(), isTaught ? 0 : 1);
        play.Settle();
        EXPECT_BOARD(play.map, ". _ .\n. _ .\n. _ B");
    }
}

// The pieces take a moment to change places, and then the move is charged.
TEST_F(EraseFlow, AQuickHandMakesNoMoreMovesThanItHas) {
    Playing play(R"(
        A B A * C D C
        B A B F D C D )");
    play.Settle();
    play.runtime.moveLeft = 1;
    EXPECT_TRUE(play.flow.Swap({1, 0}, {1, 1}));
    // This swap would match on its own, and moveLeft is still 1 because the first one is under
    // way. The flow must refuse it for the move that is pending, not for the count.
    EXPECT_FALSE(play.flow.Swap({5, 0}, {5, 1}));
    EXPECT_FALSE(play.flow.DoubleTap({3, 1}));
    play.Settle();
    EXPECT_EQ(play.runtime.moveUsed, 1);
}

// ---- the end ----
TEST_F(EraseFlow, IsLostOnceWhenTimeRunsOutBetweenMoves) {
    VEraseMapData page = PageOf(5, 5);
    page.mode = VMapMode::TIME;
    page.limit = 2;
    Playing play(page);
    play.Settle();
    int losses = 0;
    play.onEnd = [&] { ++losses; };
    play.flow.DecreaseTime(1);
    EXPECT_EQ(losses, 0);
    // The first of these uses up the limit of 2 and loses the page; the next two must not report
    // the loss again.
    for (int i = 0; i < 3; ++i) play.flow.DecreaseTime(1);
    EXPECT_EQ(losses, 1);
    // Continue arms the end once more, so the next step of time can lose again.
    play.flow.Continue();
    play.flow.DecreaseTime(1);
    EXPECT_EQ(losses, 2);
}

TEST_F(EraseFlow, StartsTheNextPageAsSoonAsOneEnds) {
    Playing play(PageOf(5, 5));
    VEraseMap next(PageOf(4, 4), nullptr, true);
    play.runtime.moveLeft = 0;
    // Called from within the flow as the old page ends, so Start must bear being called there.
    // Moves are given first, or the next page would end at once, and ended is cleared so that it
    // speaks for the new page.
    play.onEnd = [&] {
        play.runtime.moveLeft = 3;
        play.ended = {};
        play.flow.Start(next, false);
    };
    play.Settle();
    EXPECT_EQ(&play.flow.eraseMap(), &next);
    EXPECT_TRUE(play.flow.isWaitingForInput());
}

// ---- the bonus mode ----
struct Bonus : Playing {
    explicit Bonus(const char* drawn) : Playing(drawn) { flow.bonusMode_ = VEraseFlow::BonusMode::RUNNING; }
    void MagicExplore(VEraseElement& e) override {
        fired += Format("{0}{1} ", flow.timeline().CurrentTick(), e.coordinate.ToString());
    }
    std::string Run(int ticks) {
        for (int i = 0; i < ticks; ++i) flow.timeline().Tick();
        return std::exchange(fired, {});
    }
    std::string fired;
};

TEST_F(EraseFlow, FiresTheSpecialsThatAreLeftOneAfterTheOther) {
    Bonus play(R"(
        |  A  B  |i B  |  C
        C  D  |  A  D  A  E )");
    play.flow.timeline().Insert<VMagicExploreSegment>(0, play.flow);
    // Specials go off column by column, 15 ticks apart: 1, 16, 31. The covered one at {3, 1} is
    // left out.
    EXPECT_EQ(play.Run(200), "1<0,1> 16<2,0> 31<5,1> ");
    EXPECT_EQ(Unbalanced(play.map), "");
}

TEST_F(EraseFlow, TurnsAPieceAndHoldsIt) {
    Bonus play("A B A");
    play.flow.timeline().Insert<VMagicTurnSegment>(5, play.flow, VCoordinate{1, 0});
    // The cell is held as soon as the segment is inserted, five ticks before the piece turns, so
    // that nothing can move the piece away in between.
    EXPECT_TRUE(play.map.GetCell({1, 0})->IsBlocked());
    play.Run(5);
    EXPECT_TRUE(VEraseDefine::IsSpecialElement(play.board().At(1, 0).group));
    // The hold outlasts the turn by 60 ticks: it is still there after 59 and gone with the next.
    play.Run(59);
    EXPECT_TRUE(play.map.GetCell({1, 0})->IsBlocked());
    play.Run(1);
    EXPECT_FALSE(play.map.GetCell({1, 0})->IsBlocked());
}
