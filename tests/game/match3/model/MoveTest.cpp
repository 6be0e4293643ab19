/*
 * Checks which swaps a board allows, which moves it finds and how it rates them, and what it does
 * when none is left. Boards are drawn as text, or built as pages where bamboo or booster settings
 * are needed. The searches must agree with each other: the list of hint moves is empty exactly
 * when HasPossibleMove says no, and a shuffle happens only on a board without a move that counts
 * for it.
 */
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/match3/model/VEraseRandom.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;
struct Moves : Game {};

TEST_F(Moves, AreAllowedWhereBothPiecesAreFree) {
    auto nothing = [](VEraseMap&) {};
    struct {
        // The swap is always tried between {0, 0} and {1, 0}, in both directions, after change has
        // prepared the map.
        const char* drawn;
        std::function<void(VEraseMap&)> change;
        bool can;
    } cases[] = {
        {"A B", nothing, true},
        {"A .", nothing, true},
        {". .", nothing, false},
        {"A _", nothing, false},
        {"A Bi", nothing, false},
        {"A Bj", nothing, false},
        {"A Bu", nothing, true},
        {"A s", nothing, false},
        {"A B", [](VEraseMap& m) { ++m.GetCell({1, 0})->BlockCount; }, false},
        {"A B",
         [](VEraseMap& m) {
             // A held cell refuses the swap, unless it is a rocket's target as well. That
             // exception covers the plain piece B but not the - piece in the next case.
             ++m.GetCell({1, 0})->BlockCount;
             ++m.GetCell({1, 0})->rocketTarget;
         },
         true},
        {"A -",
         [](VEraseMap& m) {
             ++m.GetCell({1, 0})->BlockCount;
             ++m.GetCell({1, 0})->rocketTarget;
         },
         false},
        {"A B",
         [](VEraseMap& m) { m.GetElement({0, 0}, VElementLayer::OBJECT)->SetCommonValue(VEraseElement::MATCHING, 1); },
         false},
        {"A B",
         [](VEraseMap& m) {
             // A queued move is enough to refuse the swap, even one with default coordinates.
             m.GetElement({0, 0}, VElementLayer::OBJECT)->dropInfo.AddDrop({}, {}, 0, VEraseDropType::NORMAL);
         },
         false},
    };
    for (auto& c : cases) {
        TextBoard b(c.drawn);
        c.change(b.map);
        EXPECT_EQ(b.map.CanSwap({0, 0}, {1, 0}), c.can) << c.drawn;
        EXPECT_EQ(b.map.CanSwap({1, 0}, {0, 0}), c.can) << c.drawn;
    }
    TextBoard coming("A .", true);
    EXPECT_FALSE(coming.map.CanSwap({0, 0}, {1, 0}));  // something is about to fall there
}

TEST_F(Moves, StopAtBamboo) {
    VEraseMapData page = PageOf(2, 2);
    // Index x + y * 2 puts the upright bamboos at {1, 0} and {0, 1}, each on the left edge of its
    // cell. The flat one, at {1, 1}, stands on the lower edge and so parts that cell from {1, 0}.
    page.bambooVList = {false, true, true, false};
    page.bambooHList = {false, false, false, true};
    VEraseMap map(page, nullptr, true);
    EXPECT_FALSE(map.CanSwap({0, 0}, {1, 0}));
    EXPECT_TRUE(map.CanSwap({0, 1}, {1, 1}));  // on the page's left edge it stands between nothing
    EXPECT_FALSE(map.CanSwap({1, 1}, {1, 0}));
    EXPECT_TRUE(map.CanSwap({0, 0}, {0, 1}));
    // For cells that touch only at a corner the answer is no, although bamboo stands near both.
    EXPECT_FALSE(map.HasBambooBetween({0, 0}, {1, 1}));
}

static std::string text(const HintMove& h) {
    std::string cells;
    for (VCoordinate co : h.cos) cells += co.ToString();
    return Format("{0} {1}{2} {3}", h.patternName, h.from.ToString(), h.to.ToString(), cells);
}

TEST_F(Moves, AreFoundWithTheCellsThatTheyClear) {
    struct {
        const char* drawn;
        std::vector<std::string> moves;
    } cases[] = {
        {"A B A \n B A B", {"THREE <1,0><1,1> <0,1><2,1><1,1>"}},
        {"A - B", {"NONE <0,0><0,0> <1,0>", "NONE <0,0><1,0> <0,0><1,0>", "NONE <1,0><0,0> <1,0><0,0>"}},
        {"A B \n B A", {}},
        {"A A B A", {"THREE <3,0><2,0> <0,0><1,0><2,0>"}},
    };
    for (auto& c : cases) {
        TextBoard b(c.drawn);
        std::string before = Drawn(b.map);
        auto all = b.map.GetAllHintMoves();
        for (auto& move : c.moves)
            EXPECT_TRUE(std::ranges::any_of(all, [&](auto& h) { return text(h) == move; })) << c.drawn << " " << move;
        EXPECT_EQ(all.empty(), c.moves.empty()) << c.drawn;
        EXPECT_EQ(b.map.HasPossibleMove(), !c.moves.empty()) << c.drawn;
        EXPECT_EQ(Drawn(b.map), before);
    }
}

TEST_F(Moves, ThatOnlyAColorEraseOffersDontKeepABoardFromShuffling) {
    auto without = Shared<VEraseMapExtraData>::Make();
    without->shuffleWithOutColorErase = true;
    struct {
        const char* drawn;
        // The three answers grow stricter. A lone @ is a move for the player but does not stop a
        // shuffle; beside A or another @ it does, unless shuffleWithOutColorErase is set. The -
        // and * pieces count in all three.
        bool possible, forShuffle, withoutColorErase;
    } cases[] = {{"@ _", true, false, false},
                 {"@ A", true, true, false},
                 {"@ @", true, true, false},
                 {"@ -", true, true, true},
                 {"* _", true, true, true}};
    for (auto& c : cases) {
        TextBoard b(c.drawn), strict(c.drawn, false, without);
        EXPECT_EQ(b.map.HasPossibleMove(), c.possible) << c.drawn;
        EXPECT_EQ(b.map.HasPossibleMoveForShuff(), c.forShuffle) << c.drawn;
        EXPECT_EQ(strict.map.HasPossibleMoveForShuff(), c.withoutColorErase) << c.drawn;
    }
}

TEST_F(Moves, AreHintedByWhatTheyBring) {
    VEraseRuntimeData play(nullptr);
    play.goal.targets = {{VLvTarget::JELLY, 0, 1, 1}, {VLvTarget::NORMAL_C, 5, 5, 5}};
    struct {
        const char* drawn;
        int weight;
    } cases[] = {
        {"A A B A", 1000},
        {"Aj A B A", 1010},
        {"C C B C", 1005},
        {"A A B A A \n _ _ A _ _", 6000},
        {"A - _ B B", 101},
        {"- *", 10000},
        {"* _", 100},
        {"A A B \n A B A", 3000},
        {"A A B A \n _ _ A _ \n _ _ A _", 5000},
    };
    for (auto& c : cases) {
        TextBoard b(c.drawn);
        auto hint = b.map.GetHintMove(&play);
        ASSERT_TRUE(hint) << c.drawn;
        EXPECT_EQ(hint->weight, c.weight) << c.drawn << text(*hint);
    }
    TextBoard none("A B");
    EXPECT_FALSE(none.map.GetHintMove(&play));
}

TEST_F(Moves, ComeBackByAShuffle) {
    TextBoard b(R"(
        A B C D
        B C D A
        Ai s A A
        A D C B)");
    EXPECT_FALSE(b.map.HasPossibleMoveForShuff());
    // Sorted characters compare which pieces there are without regard to where they stand.
    auto pieces = [&] {
        std::string all = Drawn(b.map);
        std::ranges::sort(all);
        return all;
    };
    std::string before = pieces();
    EXPECT_TRUE(b.map.CheckAndShuffle(false));
    EXPECT_EQ(pieces(), before);
    EXPECT_TRUE(b.map.HasPossibleMove());
    // Only the pieces change places; the ice stays on its cell.
    EXPECT_EQ(b.At(0, 1, VElementLayer::ICE).coordinate, VCoordinate(0, 1));
    EXPECT_FALSE(b.map.CheckAndShuffle(false));  // there is a move now

    TextBoard hopeless("A B C \n s s s");
    std::string drawn = Drawn(hopeless.map);
    Log::lines.clear();
    // Three different pieces have no arrangement with a move. The shuffle gives up, logs its round
    // count and returns false, and the board has to look as it did before the attempts.
    EXPECT_FALSE(hopeless.map.CheckAndShuffle(false));
    EXPECT_TRUE(Logged("shuffleRound = 51"));
    EXPECT_EQ(Drawn(hopeless.map), drawn);
}

TEST_F(Moves, BoostersReplacePlainPiecesAndSpareAMove) {
    VEraseMapData page = PageOf(6, 6);
    page.itemBoosterConfig.normal = 1;
    page.introCells = {{0, 0}};
    for (int seed = 1; seed <= 50; ++seed) {
        VEraseRandom::generator.SetSeed(seed * 31);
        Random::Seed(seed);
        VEraseMap map(page, nullptr, true);
        int room = 0;
        EXPECT_TRUE(map.CheckBoosterReplace(room));
        // Of 36 cells the one in introCells is not available, which leaves 35.
        EXPECT_EQ(room, 35);
        bool sideBySide = seed % 2;
        auto cells = map.FindItemReplace({VElementName::BOMB, VElementName::LINE_H, VElementName::BOMB}, sideBySide);
        ASSERT_EQ(cells.Count(), 3);
        // A set drops duplicates, so three entries mean three different cells.
        EXPECT_EQ(Set<VCoordinate>({cells[0], cells[1], cells[2]}).Count(), 3);
        EXPECT_FALSE(cells.Contains({0, 0}));
        // Odd seeds ask for neighbours, and the promise holds for the first two cells only.
        EXPECT_TRUE(!sideBySide || cells[0].IsConnect(cells[1]));
        // Taking the chosen pieces away shows that the board still has a move which needs none of
        // them.
        for (VCoordinate co : cells) map.RemoveElement(co, VElementLayer::OBJECT);
        EXPECT_TRUE(map.HasPossibleMove()) << Drawn(map);
    }
    page.itemBoosterConfig.normal = 0;
    EXPECT_TRUE(VEraseMap(page, nullptr, true).FindItemReplace({VElementName::BOMB}, false).empty());
}
