/*
 * Checks which groups of equal pieces VPatternUtil finds, how it names them and where it puts
 * their centre, as well as which cells a blast cannot reach. Boards are drawn as text and patterns
 * are compared as name, number of pieces and centre. The quick tests for simple patterns are held
 * against the full search and against real swaps on the same board.
 */
#include "game/match3/engine/VPatternUtil.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;
struct Patterns : Game {};

static std::string text(const VErasePattern& p) {
    return Format("{0} {1} {2}", p.name, p.elements.Count(), p.center.ToString());
}

TEST_F(Patterns, TakeTheLargestShapeAndGrow) {
    struct {
        const char* drawn;
        std::vector<std::string> found;
    } cases[] = {
        {"A A . \n . A .", {}},  // a bend of three
        {". . A A A", {"THREE 3 <2,0>"}},
        {"A A A A", {"FOUR_ONE_LINE_H 4 <1,0>"}},
        {"A \n A \n A \n A", {"FOUR_ONE_LINE_V 4 <0,2>"}},
        {"A A \n A A", {"SQUARE 4 <0,0>"}},
        {"A A A A A", {"FIVE_ONE_LINE 5 <2,0>"}},
        {"A . . \n A . . \n A A A", {"L_STYLE 5 <0,0>"}},
        {". A . \n . A . \n A A A", {"T_STYLE 5 <1,0>"}},
        {". A . \n A A A \n . A .", {"CROSS_STYLE 5 <1,1>"}},
        {". A . . \n A A A A \n . A . .", {"T_STYLE 6 <1,1>"}},  // grows by the rest of the row
        {". . A . . \n A A A A A \n . . A . .", {"FIVE_ONE_LINE 7 <2,1>"}},
        {"A A A B B B", {"THREE 3 <0,0>", "THREE 3 <3,0>"}},
        {"A A A . A A A A", {"THREE 3 <0,0>", "FOUR_ONE_LINE_H 4 <5,0>"}},
        {"A A Ai A A", {}},              // frozen
        {"A Aj Au", {"THREE 3 <0,0>"}},  // under jelly and in a bubble
        {"t t t - - -", {}},
        {"p p p", {"THREE 3 <0,0>"}},
    };
    for (auto& c : cases) {
        TextBoard b(c.drawn);
        std::vector<std::string> found;
        for (auto& p : VPatternUtil::FindErasePatterns(b.map)) found.push_back(text(p));
        EXPECT_EQ(found, c.found) << c.drawn;
    }
}

TEST_F(Patterns, CenterOnThePieceThatWasMovedWhenNothingCoversIt) {
    TextBoard b("A A A \n Aj A Bj");
    b.At(2, 1).SetCommonValue(VEraseElement::OPERATED, 1);
    auto best = VPatternUtil::FindOneErasePattern(b.map, {&b.At(2, 1)});
    ASSERT_TRUE(best);
    // The four pieces on the left form the square and the rest of the top row joins it, which
    // makes five. The centre goes to the moved piece at <2,1>, although that lies outside the
    // square.
    EXPECT_EQ(text(*best), "SQUARE 5 <2,1>");

    TextBoard covered("Aj Aj A");
    covered.At(0, 0).SetCommonValue(VEraseElement::OPERATED, 1);
    // The moved piece is under jelly, so the centre goes to the only uncovered one.
    EXPECT_EQ(VPatternUtil::FindErasePatterns(covered.map)[0].center, VCoordinate(2, 0));
}

TEST_F(Patterns, LeaveOutWhatFallsOrIsHeldUnlessARocketComes) {
    TextBoard b("A A A");
    auto found = [&] { return !VPatternUtil::FindErasePatterns(b.map, {&b.At(0, 0)}).empty(); };
    EXPECT_TRUE(found());
    b.At(1, 0).SetCommonValue(VEraseElement::FALLING, 1);
    EXPECT_FALSE(found());
    // FALLING is cleared first, so that MATCHING alone has to stop the pattern.
    b.At(1, 0).SetCommonValue(VEraseElement::FALLING, 0);
    b.At(1, 0).SetCommonValue(VEraseElement::MATCHING, 1);
    EXPECT_FALSE(found());
    // MATCHING is still set here; the rocket target outweighs it.
    b.map.GetCell({1, 0})->rocketTarget = 1;
    EXPECT_TRUE(found());
}

TEST_F(Patterns, EasyOnesAgreeWithTheirQuickTests) {
    TextBoard b(R"(
        A A B A A
        B C A B C
        C A A C B
        A B C A A)");
    for (VCoordinate co : b.map.Area().Columns()) {
        EXPECT_EQ(VPatternUtil::HasEasyPattern(b.map, co, true),
                  VPatternUtil::FindEasyPattern(b.map, co, true).has_value());
        // Right and top are enough to visit each pair of neighbours once.
        for (VDirection d : {VDirection::RIGHT, VDirection::TOP}) {
            VCoordinate n = co + d;
            if (!b.map.IsInside(n)) continue;
            VPatternUtil::MoveFinder finder(b.map);
            // Both answers are taken before the swap, since WouldMatch predicts what the board
            // would hold after it. WouldMatch(co, n) is about the piece of co standing on n.
            const bool wouldThere = finder.WouldMatch(co, n), wouldHere = finder.WouldMatch(n, co);
            b.map.SwapElement(co, n);
            EXPECT_EQ(wouldThere, VPatternUtil::HasEasyPattern(b.map, n, true)) << co.ToString() << n.ToString();
            EXPECT_EQ(wouldHere, VPatternUtil::HasEasyPattern(b.map, co, true)) << co.ToString() << n.ToString();
            // Swapping back restores the board for the next pair.
            b.map.SwapElement(co, n);
        }
    }
}

TEST_F(Patterns, BlastsAreBlockedByWhatStandsBetween) {
    TextBoard b(R"(
        . . s .
        . . . s
        . s . .
        . . . .)");
    struct {
        VCoordinate to;
        bool blocked;
    } cases[] = {{{0, 0}, false}, {{1, 1}, false}, {{2, 2}, true}, {{1, 2}, true},
                 {{1, 3}, false}, {{2, 0}, false}, {{3, 3}, false}};
    for (auto& c : cases) EXPECT_EQ(VPatternUtil::isExploreBlocked({0, 0}, c.to, b.map), c.blocked) << c.to.ToString();
    EXPECT_TRUE(VPatternUtil::isExploreBlocked({1, 0}, {1, 3}, b.map));
    EXPECT_FALSE(VPatternUtil::isExploreBlocked({1, 0}, {1, 1}, b.map));
}
