/*
 * Lets the pieces of small boards fall and checks where they come to rest; the boards are drawn as
 * text or built as page data. Most tests go through Settle, which gives the map to the fixture's
 * flow and ticks a fresh VDropSegment until it reports no more movement. Where single moves or
 * timing matter, a test drives the map or the segment itself. Rows are drawn from top to bottom
 * while y counts upward from 0, so {0, 0} is the lower left cell.
 */
#include "game/match3/engine/VDropSegment.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/runtime/GameUtils/Random.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;

struct Falling : Game {
    VEraseRuntimeData runtime{nullptr};
    EraseAnimSink anims;
    // Members are initialised in the order of their declaration, so runtime and anims have to
    // stand before the flow that is built from them.
    VEraseFlow flow{runtime, anims};

    int Settle(VEraseMap& map) {  // the ticks until nothing moves
        flow.SetBoard(map);
        VDropSegment drop;
        drop.Init(flow, false);
        int ticks = 0;
        // A board at rest from the start gives 0. One that still moves after 2000 ticks gives -1,
        // so endless circling fails the callers' check for >= 0 instead of hanging the run.
        while (drop.FallOneTick())
            if (++ticks > 2000) return -1;
        return ticks;
    }
};

TEST_F(Falling, PiecesFallAndSlideUntilTheyRest) {
    struct {
        const char *before, *after;
    } cases[] = {
        {"A \n . \n .", ". \n . \n A"},   {"A \n B \n . \n C", ". \n A \n B \n C"},
        {"A \n _ \n .", "A \n _ \n ."},    // nothing falls over a gap
        {"A \n ~ \n .", ". \n ~ \n A"},    // but through air
        {"Aj \n . \n .", ". \n . \n Aj"},  // jelly falls with its piece
        {"Ai \n . ", "Ai \n ."},          {"Au \n . ", ". \n Au"},
        {"An \n . ", ".n \n A"},  // a net stays and lets it through
        {"A \n .s ", ". \n As"},
    };
    for (auto& c : cases) {
        TextBoard b(c.before);
        EXPECT_GE(Settle(b.map), 0);
        EXPECT_BOARD(b.map, c.after) << c.before;
    }
}

TEST_F(Falling, RefillsFromAboveAndPastObstacles) {
    struct {
        const char* before;
        const char* empty;  // cells that stay so
    } cases[] = {
        {". . . \n . . . \n . . .", ""},
        {". . . \n . s . \n . . .", ""},  // below the stone they slide in
        {". . . \n s s s \n . . .", "<0,0><1,0><2,0>"},
        {". s . \n . . . \n . . .", ""},
        {". _ . \n . . . \n . . .", ""},
        {". ~ . \n . . . \n . . .", ""},
    };
    // The second argument of TextBoard lets new pieces come in. One stone can be passed at its
    // sides, but a full row of three cannot, so just that case expects empty cells: the three of
    // the bottom row.
    for (auto& c : cases) {
        TextBoard b(c.before, true);
        EXPECT_GE(Settle(b.map), 0) << c.before;
        std::string empty;
        for (VCoordinate co : b.map.Area().Columns())
            if (b.map.IsInside(co) && !b.map.GetElement(co, VElementLayer::OBJECT)) empty += co.ToString();
        EXPECT_EQ(empty, c.empty) << c.before << Drawn(b.map);
        EXPECT_TRUE(b.map.IsDropStable());
    }
}

TEST_F(Falling, NewPiecesKeepTheirDistance) {
    TextBoard b(". \n . \n . \n .", true);
    flow.SetBoard(b.map);
    flow.Configure({.IsAiRun = true});
    VDropSegment drop;
    drop.Init(flow, false);
    std::string came;
    size_t before = 0;
    for (int tick = 1; tick <= 40; ++tick) {
        drop.FallOneTick();
        size_t now = 0;
        for (VCoordinate co : b.map.Area().Columns()) now += b.map.GetElement(co, VElementLayer::OBJECT) != nullptr;
        // std::exchange stores the new count and returns the old one, so a tick is noted only when
        // the number of pieces changed. The four cells fill at ticks 1, 8, 15 and 22, seven apart;
        // running on to tick 40 shows that nothing more comes once the column is full.
        if (now != std::exchange(before, now)) came += std::to_string(tick) + " ";
    }
    EXPECT_EQ(came, "1 8 15 22 ");
}

TEST_F(Falling, SlidesFromTheLeftAndFromTheRightInTurns) {
    for (int turnsBefore : {0, 1, 2}) {
        TextBoard b("A s B \n C E D");
        // The board is still full here, so these turns move no piece and yet count. The side
        // therefore depends on the number of turns and not of slides: after 0 or 2 turns A comes
        // from the left, after 1 turn B comes from the right.
        for (int i = 0; i < turnsBefore; ++i) b.map.DropOneTurn(false);
        b.map.RemoveElement({1, 0}, VElementLayer::OBJECT);
        b.map.UpdateDropState();
        b.map.DropOneTurn(false);
        EXPECT_BOARD(b.map, turnsBefore % 2 ? "A s . \n C B D" : ". s B \n C A D") << turnsBefore;
    }
}

TEST_F(Falling, FollowsDirectionsHolesAndAreas) {
    auto moves = [](VEraseMap& map, VCoordinate from) {
        std::string text;
        // The piece is fetched before the drop, because its moves are read from its own dropInfo
        // afterwards, wherever it then stands. Finishing each move brings up the next one until
        // none is left.
        auto* e = map.GetElement(from, VElementLayer::OBJECT);
        map.UpdateDropState();
        bool finished;
        map.DropOneSeg(finished, false);
        for (; e->dropInfo.hasMove(); e->dropInfo.finishCurrentMove()) {
            auto& m = e->dropInfo.currentMove();
            text += Format("{0} {1}{2} {3}; ", m.dropType, m.from.ToString(), m.to.ToString(), m.state);
        }
        return text;
    };
    VEraseMapData page = PageOf(3, 3, "EMPTY");
    // Without places for new pieces, only the two laid out below can move.
    page.genPositions.clear();
    page.dropDirections.assign(9, VDirection::RIGHT);
    page.wormHole.emplace_back();
    page.wormHole[0].from = {2, 1};
    page.wormHole[0].to = {0, 0};
    page.layers[0].elements[0 + 1 * 3] = page.layers[0].elements[2 + 1 * 3] = "NORMAL_A";
    // Each check gets a map of its own, since DropOneSeg changes the map it runs on.
    auto build = [&] { return VEraseMap(page, nullptr, true); };
    VEraseMap right = build(), hole = build();
    EXPECT_EQ(moves(right, {0, 1}), "NORMAL <0,1><1,1> 0; ");
    // A hole takes two moves: out over the edge in the direction of the fall, from <2,1> to <3,1>,
    // then in from one cell before the exit, from <-1,0> to <0,0>.
    EXPECT_EQ(moves(hole, {2, 1}), "TRANS <2,1><3,1> 1; TRANS <-1,0><0,0> 2; ");

    VEraseMapData big = PageOf(1, 4, "EMPTY");
    big.subAreaHeight = 2;
    big.basePoint = {0, 2};
    big.subAreas.emplace_back();
    // The page is one cell wide, so index 2 is cell {0, 2}, the lowest of the upper area. After
    // the change of area the piece crosses the border to {0, 1}, which has a drop type of its own.
    big.layers[0].elements[2] = "NORMAL_A";
    VEraseMap pages(big, nullptr, true);
    pages.MoveToNextArea();
    EXPECT_EQ(moves(pages, {0, 2}), "ENTER_SUBAREA <0,2><0,1> 0; ");
}

TEST_F(Falling, TurnsFreshPiecesIntoCollectables) {
    VEraseMapData page = PageOf(4, 6, "EMPTY");
    page.collectionTarget.isTarget = true;
    page.collectionTarget.min = 2;
    page.collectionTarget.total = 3;
    page.collectionTarget.elements = {"COLLECTION2"};
    page.collectionTarget.genPos = {{1, 5}, {2, 5}};
    VEraseMap map(page, nullptr, true);
    flow.Configure({.IsAiRun = true});
    EXPECT_GE(Settle(map), 0);
    // The total would allow three, but the board settles with the minimum of two, and the
    // creator's own counter has to agree with what lies on the board.
    EXPECT_EQ(map.CountElementOfName(VElementName::COLLECTION2, VElementLayer::OBJECT), 2) << Drawn(map);
    EXPECT_EQ(map.creator.collectionCreator.droped, 2);
}

TEST_F(Falling, SteersAnAreaThatIsShortOfEveryColour) {
    // Only the three cells of the top row are open, and they must all get the same colour. Thirty
    // seeds make it very unlikely that plain chance passes.
    for (int seed = 1; seed <= 30; ++seed) {
        VEraseRandom::generator.SetSeed(seed * 77);
        TextBoard b(". . . \n s s s \n s s s", true);
        EXPECT_GE(Settle(b.map), 0);
        EXPECT_EQ(b.At(0, 2).name, b.At(1, 2).name) << Drawn(b.map);
        EXPECT_EQ(b.At(0, 2).name, b.At(2, 2).name) << Drawn(b.map);
    }
}

TEST_F(Falling, BlockedAndHeldCellsWait) {
    TextBoard b("A \n .");
    // BlockCount is a counter, so each raise is paired with a lowering. Raised on the lower cell
    // it keeps the piece from coming in; raised on the piece's own cell, further down, it keeps it
    // from leaving. Only with both back at their old value does A fall.
    ++b.map.GetCell({0, 0})->BlockCount;
    Settle(b.map);
    EXPECT_BOARD(b.map, "A \n .");
    --b.map.GetCell({0, 0})->BlockCount;
    ++b.map.GetCell({0, 1})->BlockCount;
    Settle(b.map);
    EXPECT_BOARD(b.map, "A \n .");
    --b.map.GetCell({0, 1})->BlockCount;
    Settle(b.map);
    EXPECT_BOARD(b.map, ". \n A");
}

TEST_F(Falling, EndsInRingsOfDirections) {
    for (const char* object : {"EMPTY", "AIR"}) {
        VEraseMapData page = PageOf(2, 3, "EMPTY");
        // Cells {0, 0} and {1, 0} point at each other. VEraseMapData::Read refuses such a ring,
        // but this page is built in code and goes straight to the map, so the fall itself has to
        // come to an end.
        page.dropDirections = {VDirection::RIGHT, VDirection::LEFT, VDirection::NONE,
                               VDirection::NONE,  VDirection::NONE, VDirection::NONE};
        page.layers[0].elements[0] = page.layers[0].elements[1] = object;
        VEraseMap map(page, nullptr, true);
        EXPECT_GE(Settle(map), 0) << Drawn(map);
    }
}

// All kinds of cells in any order, but for the highest row, from which the board is filled.
static VEraseMapData pageOfAnyCells(int seed) {
    constexpr int size = 9, cells = size * size;
    // A name given twice is twice as likely: the cover is EMPTY in two of three cases and ICE_1 in
    // one.
    auto anyOf = [](auto... names) { return GameUtils::RandomElement(List<std::string>{names...}); };
    VEraseMapData page = PageOf(size, size);
    auto& covers = page.layers.emplace_back(page.layers[0]);
    covers.layer = "ICE";
    covers.elements.assign(cells, "EMPTY");
    // Indices run row by row from the bottom, so stopping at 72 of 81 spares the row y = 8.
    for (size_t i = 0; i < cells - size; ++i)
        if (Random::Range(0, 4) == 0) {
            page.layers[0].elements[i] = anyOf("NULL", "AIR", "STONE_L1", "TIRE", "EMPTY", "BALLOON", "LINE_H");
            covers.elements[i] = anyOf("EMPTY", "EMPTY", "ICE_1");
        }
    if (seed % 3 == 0) {
        page.wormHole.emplace_back().from = {3, 0};
        page.wormHole[0].to = {5, 4};
    }
    if (seed % 4 == 0) {
        page.dropDirections.assign(cells, VDirection::NONE);
        // Row y = 1 leads to the right. Its last cell, x = 8, stays at NONE, so the row does not
        // point off the board.
        for (size_t x = 0; x + 1 < size; ++x) page.dropDirections[x + size] = VDirection::RIGHT;
    }
    page.bambooHList.assign(cells, false);
    // Up to four bamboos; the same cell may be drawn twice. Starting at index 9 leaves out the
    // bottom row.
    for (int i = 0; i < seed % 5; ++i) page.bambooHList[static_cast<size_t>(Random::Range(size, cells))] = true;
    return page;
}

TEST_F(Falling, RestsOnAnyBoardAndRepeatsWithItsSeed) {
    flow.Configure({.IsAiRun = true});
    auto play = [&](int seed) {
        // Both generators are seeded before the page is built, because the page and the removals
        // draw from Random too. Without that the second run of a seed would start from another
        // state and the drawings would differ.
        VEraseRandom::generator.SetSeed(seed * 1013);
        Random::Seed(seed);
        VEraseMap map(pageOfAnyCells(seed), nullptr, true);
        for (int round = 0; round < 8; ++round) {
            for (int i = 0; i < 12; ++i)
                map.RemoveElement({Random::Range(0, 9), Random::Range(0, 9)}, VElementLayer::OBJECT);
            EXPECT_GE(Settle(map), 0) << seed << Drawn(map);
            EXPECT_TRUE(map.IsDropStable() && map.falling.empty()) << seed;
            for (VCoordinate co : map.Area().Columns()) {
                VEraseElement* e = map.GetElement(co, VElementLayer::OBJECT);
                // A resting piece agrees with the map in both directions: the map finds it at co,
                // and the piece itself names that coordinate and cell and has no FALLING mark
                // left.
                bool rests = !e || (e->coordinate == co && e->currentCell == map.GetCell(co) &&
                                    !e->GetCommonValue(VEraseElement::FALLING));
                EXPECT_TRUE(rests) << seed;
            }
        }
        return Drawn(map);
    };
    // The page varies with the seed's remainders by 3, 4 and 5. As 3 * 4 * 5 = 60, sixty seeds
    // meet each combination of hole, sideways row and bamboo count exactly once.
    for (int seed = 1; seed <= 60; ++seed) EXPECT_EQ(play(seed), play(seed)) << seed;
}
