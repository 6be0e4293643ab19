/*
 * Checks what a board takes from its own settings and page, and which level files are refused
 * before a board is made of them. The tests that play go through Playing: Settle brings the board
 * to rest, then a swap is tried and judged by its result or by the drawn board. The tests of files
 * damage a small page, print it, read it back and look for the reason in the log.
 */
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/tables/defs/VTableM3Swap.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;

// Loads the tables before each test, as gtest constructs the fixture anew for each one; a grid or
// a board can then be built without Playing.
struct BoardSettings : Game {
    BoardSettings() { LoadBoardTables(); }
};

TEST_F(BoardSettings, AreTheBoardsOwn) {
    auto settings = Shared<VEraseMapExtraData>::Make();
    settings->StatueExchangeable = settings->isNewShuffleBooster = true;
    // Both boards are alive together and `without` is made last. If the settings were kept in one
    // common place, the later board would overwrite those of the first and the checks on `with`
    // would fail.
    TextBoard with("A * B", false, settings), without("A * B");
    EXPECT_TRUE(with.map.factory.Create(VElementName::STATUE_1)->canSwap);
    EXPECT_FALSE(without.map.factory.Create(VElementName::STATUE_1)->canSwap);
    EXPECT_TRUE(with.map.GetCell({1, 0})->CanManualShuffle);
    // isNewShuffleBooster opens the cell of the special piece to a shuffle by hand only; the
    // automatic shuffle must still pass it by.
    EXPECT_FALSE(with.map.GetCell({1, 0})->canAutoShuffle);
    EXPECT_FALSE(without.map.GetCell({1, 0})->CanManualShuffle);
}

TEST_F(BoardSettings, ABareGridKnowsItsElements) {
    // No page and no settings are given: InitMap and the factory alone must yield cells and pieces
    // that know whether they swap and match.
    VEraseMapBase grid;
    grid.InitMap(2, 2);
    grid.PlaceElement({1, 1}, grid.factory.Create(VElementName::NORMAL_B));
    EXPECT_EQ(grid.GetElement({1, 1}, VElementLayer::OBJECT), grid.GetTopElement({1, 1}));
    EXPECT_TRUE(grid.GetCell({1, 1})->canSwap);
    EXPECT_TRUE(grid.factory.Create(VElementName::NORMAL_B)->canMatch);
}

TEST_F(BoardSettings, FrozenPiecesMatchNothing) {
    Playing play(R"(
        Bi Ci Ai A A
        .  D  E  B C
        _  _  _  - _ )");
    play.Settle();
    const std::string before = Drawn(play.map);
    // Coordinates count from the bottom left, so D at {1, 1} is tried against the empty cell
    // beside it. Comparing the drawings also catches a swap that is refused but leaves a piece
    // behind.
    EXPECT_FALSE(play.Swap({1, 1}, {0, 1}));
    EXPECT_EQ(Drawn(play.map), before);
}

TEST_F(BoardSettings, AnAreaMayReachBeyondItsPage) {
    VEraseMapData page = PageOf(6, 6);
    // An area of 40 by 40 that starts outside a page of 6 by 6: most of its places have no cell,
    // and the search for moves must cope with that.
    page.subAreaWidth = page.subAreaHeight = 40;
    page.basePoint = {-9, -9};
    Playing play(page);
    play.Settle();
    auto move = play.map.GetAllHintMoves()[0];
    EXPECT_TRUE(play.Swap(move.from, move.to));
}

TEST_F(BoardSettings, FilesThatWouldCrashOrHangAreRefused) {
    using Page = VEraseMapData;
    // Each case damages a page that is otherwise intact, so that the logged reason can come from
    // that damage alone. Lambdas without captures convert to the plain function pointers of the
    // table.
    const std::pair<void (*)(Page&), const char*> cases[] = {
        {[](Page& page) { page.subAreaHeight = 2'000'000'000; }, "bad size or place of the areas"},
        {[](Page& page) { page.layers[0].elements[0] = "COUNT"; }, "no such name: \"COUNT\""},
        {[](Page& page) { page.layers[0].elements[0] = "4711"; }, "no such name: \"4711\""},
        {[](Page& page) { page.creators[0].cycleElements = {"999"}; }, "no such name: \"999\""},
        {[](Page& page) { page.creators[0].elements.resize(1); }, "bad creators: one colour"},
        {[](Page& page) { page.creators[0].cycleElements = {"NORMAL_B", "NORMAL_B"}; }, "bad creators: one colour"},
        {[](Page& page) {
             page.creators[0].cycleElements = {"NORMAL_B"};
             page.creators[0].cycleCount = 2'000'000'000;
         },
         "bad creators: one colour"},
        {[](Page& page) {
             // Two entries of the same name are still one colour, so the check must compare names
             // and not count entries.
             page.creators[0].elements.resize(1);
             page.creators[0].elements.push_back(page.creators[0].elements[0]);
         },
         "bad creators: one colour"},
        {[](Page& page) { page.creators[0].elements[0].v = -1; }, "bad weights: one is negative"},
        {[](Page& page) {
             // PAW joins the normal pieces, whose group is limited to 5. Once that limit is
             // reached PAW would be the one kind left to fall.
             page.creators[0].elements.push_back({});
             page.creators[0].elements.back().k = "PAW";
             page.creators[0].elements.back().v = 8;
             page.dropElementCountConfig.resize(1);
             page.dropElementCountConfig[0].elementGroupName = "NORMAL";
             page.dropElementCountConfig[0].max = 5;
         },
         "bad dropElementCountConfig: it leaves one kind alone"},
        {[](Page& page) { page.collectionTarget.isTarget = true; }, "bad collectionTarget"},
        {[](Page& page) {
             page.wormHole.resize(1);
             page.wormHole[0].to = {0, 2};
         },
         "bad wormHole"},
        {[](Page& page) {  // a stone above the entrance: only what has come out beside it slides in
             page.wormHole.resize(1);
             page.wormHole[0].from = {1, 0};
             page.wormHole[0].to = {0, 2};
             page.layers[0].elements[4] = "STONE_L1";
             page.layers[0].elements[5] = "NULL";
         },
         "bad wormHole: only its own exit feeds it"},
        {[](Page& page) {
             // The copied layer keeps the right size; what is wrong is just the rope head, which
             // no entry of ropeList claims.
             page.layers.push_back(page.layers[0]);
             page.layers.back().layer = "ROPE";
             page.layers.back().elements[0] = "ROPE_HEAD1";
         },
         "bad ropeList: a rope head"},
    };
    // The undamaged page must be readable, or the refusals below would prove nothing.
    ASSERT_TRUE(Page::Read(PageOf(3, 3).Print(), "sound"));
    for (auto& [damage, reason] : cases) {
        Page page = PageOf(3, 3);
        damage(page);
        EXPECT_FALSE(Page::Read(page.Print(), "level_x")) << reason;
        EXPECT_TRUE(Logged(std::string("Level file level_x: ") + reason)) << reason;
    }
}

TEST_F(BoardSettings, AGeneratorThatRepeatsTwoColoursForEverLetsTheBoardRest) {
    VEraseMapData page = PageOf(5, 5);
    // Three of a colour come out in a row and the cycle never runs dry, so refills could go on
    // matching one another without end. The board must nevertheless return to waiting for input.
    page.creators[0].cycleElements = {"NORMAL_A", "NORMAL_A", "NORMAL_A", "NORMAL_B", "NORMAL_B", "NORMAL_B"};
    Playing play(page);
    play.Settle();
    const auto move = play.map.GetAllHintMoves()[0];
    EXPECT_TRUE(play.Swap(move.from, move.to));
    EXPECT_TRUE(play.flow.isWaitingForInput());
}

TEST_F(BoardSettings, NoBoardIsMadeWithoutItsRules) {
    const VEraseMapData page = PageOf(3, 3);
    // The cast empties the table that other boards read as well, so a test that needs a board must
    // load it again first, as the fixture does.
    Fill(const_cast<VTableM3Swap&>(VTableManager::GetM3Swap()), {});
    EXPECT_THROW(VEraseMap(page, nullptr, true), Error);
}
