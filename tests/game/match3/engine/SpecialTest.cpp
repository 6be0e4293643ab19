#include "game/match3/model/VEraseRandom.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;
struct Special : Game {};

namespace {
struct SpecialCase {
    const char *what, *before;
    VCoordinate from, to;  // the same place: a tap
    const char* after;
};
}  // namespace
static void play(std::span<const SpecialCase> cases) {
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        Playing play(c.before);
        play.flow.DisableDrop();  // what is hit leaves a gap
        play.map.presetPlaneTargets = {{3, 2}};
        EXPECT_TRUE(c.from == c.to ? play.Tap(c.from) : play.Swap(c.from, c.to));
        EXPECT_BOARD(play.map, c.after);
    }
}

TEST_F(Special, IsMadeByTheShapeOfAMatch) {
    const SpecialCase cases[] = {
        {"four in a row make a column",
         R"(
            C B D E
            A A E A
            D C A B )",
         {2, 0},
         {2, 1},
         R"(
            C B D E
            . . | .
            D C E B )"},
        {"four in a column make a row",
         R"(
            D A E
            B A C
            A C B
            E A D )",
         {0, 1},
         {1, 1},
         R"(
            D . E
            B . C
            C - B
            E . D )"},
        {"five in a row",
         R"(
            C B D E F
            A A E A A
            D C A B C )",
         {2, 0},
         {2, 1},
         R"(
            C B D E F
            . . @ . .
            D C E B C )"},
        {"a corner",
         R"(
            A C B
            A D E
            C A A
            A B D )",
         {0, 0},
         {0, 1},
         R"(
            . C B
            . D E
            * . .
            C B D )"},
        {"a square",
         R"(
            C B D
            A A E
            A E A )",
         {2, 0},
         {1, 0},
         R"(
            C B D
            . . E
            . + E )"},
    };
    play(cases);
}

TEST_F(Special, GoesOffAlone) {
    const SpecialCase cases[] = {
        {"a row",
         R"(
            C B D E
            A - B C
            D C E B )",
         {1, 1},
         {1, 1},
         R"(
            C B D E
            . . . .
            D C E B )"},
        {"a column, by a swap",
         R"(
            C B D E
            A | B C
            D C E B )",
         {1, 1},
         {2, 1},
         R"(
            C B . E
            A B . C
            D C . B )"},
        {"stone stops a line",
         R"(
            C s - D s B )",
         {2, 0},
         {2, 0},
         R"(
            C . . . . B )"},
        {"a bomb",
         R"(
            C B D E C B D
            B C E D B C E
            C B D E C B D
            B C E * B C E
            C B D E C B D
            B C E D B C E
            C B D E C B D )",
         {3, 3},
         {3, 3},
         R"(
            C B D E C B D
            B C . . . C E
            C . . . . . D
            B . . . . . E
            C . . . . . D
            B C . . . C E
            C B D E C B D )"},
        {"a colour",
         R"(
            C B D E
            A @ B C
            D C E B )",
         {1, 1},
         {2, 1},
         R"(
            C . D E
            A . . C
            D C E . )"},
        {"the most frequent colour",
         R"(
            C B D E
            A @ D C
            D C E B )",
         {1, 1},
         {1, 1},
         R"(
            . B D E
            A . D .
            D . E B )"},
        {"a small rocket",
         R"(
            C B D E
            A + B C
            D C E B )",
         {1, 1},
         {1, 1},
         R"(
            C . D .
            . . . C
            D . E B )"},
        {"one sets off the next",
         R"(
            C B D E
            A - B |
            D C E B )",
         {1, 1},
         {1, 1},
         R"(
            C B D .
            . . . .
            D C E . )"},
    };
    play(cases);
}

TEST_F(Special, GoesOffWithAnother) {
    VEraseRandom::generator.SetSeed(2);
    struct {
        const char *what, *left, *right;
        bool toLeft;  // the one on the right is moved onto the other
        const char* after;
    } cases[] = {
        {"two stripes", "-", "|", false, R"(
            b b b b . b b b b
            b b b b . b b b b
            b b b b . b b b b
            A b b b . b b b b
            . . . . . . . . .
            b b b b . b b A b
            b b b b . b b b b
            b b b b . b b b b
            b b b b . b b b b )"},
        {"a stripe and a bomb", "-", "*", false, R"(
            b b b . . . b b b
            b b b . . . b b b
            b b b . . . b b b
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            b b b . . . b b b
            b b b . . . b b b
            b b b . . . b b b )"},
        {"the other way round", "-", "*", true, R"(
            b b . . . b b b b
            b b . . . b b b b
            b b . . . b b b b
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            b b . . . b b b b
            b b . . . b b b b
            b b . . . b b b b )"},
        {"two bombs", "*", "*", false, R"(
            b b b b b b b b b
            b b b . . . b b b
            b b . . . . . b b
            A . . . . . . . b
            b . . . . . . . b
            b . . . . . . . b
            b b . . . . . b b
            b b b . . . b b b
            b b b b b b b b b )"},
        {"two colours", "@", "@", false, R"(
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . .
            . . . . . . . . . )"},
        {"a colour and a stripe", "@", "|", false, R"(
            b b b b b b b . b
            b b b b b b b . b
            b b b b b b b . b
            . . . . . . . . .
            b b b . . b b . b
            b b b b b b b . b
            b b b b b b b . b
            b b b b b b b . b
            b b b b b b b . b )"},
        {"a colour and a bomb", "@", "*", false, R"(
            b b b b b b b b b
            . . b b b b b b b
            . . . b b b b b b
            . . . b b b . . .
            . . . . . . . . .
            . . b b b . . . .
            b b b b b . . . .
            b b b b b b . . .
            b b b b b b b b b )"},
        {"a colour and a rocket", "@", "+", false, R"(
            b b b b b b b b b
            b b b b b b b b b
            . b b b b b b b b
            . . b b b b b b b
            . b b . . b b . b
            b b b b b b . . .
            b b b b b b b . b
            b b b b b b b b b
            b b b b b b b b b )"},
        {"two rockets", "+", "+", false, R"(
            b b b b b b b b b
            b b b b b b b b b
            b b b b b b b b b
            . b b . . . b b b
            b b b . . . b b b
            b b b . . . b . b
            b b b b b b b b b
            b b b b b b b b b
            b b b b b b b b b )"},
        {"a rocket and a bomb", "+", "*", false, R"(
            b b b b b b b b b
            b b b b b b b b b
            b b b b b b b b b
            A b b b . b . . .
            b b b . . . . . .
            b b b b . . . . .
            b b b b b . . . .
            b b b b b b . . .
            b b b b b b b b b )"},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        Playing play(Format(R"(
            b b b b b b b b b
            b b b b b b b b b
            b b b b b b b b b
            A b b b b b b b b
            b b b {0} {1} b b b b
            b b b b b b b A b
            b b b b b b b b b
            b b b b b b b b b
            b b b b b b b b b )",
                            c.left, c.right));
        play.flow.DisableDrop();
        play.map.presetPlaneTargets = {{7, 3}, {0, 5}};
        VCoordinate left{3, 4}, right{4, 4};
        EXPECT_TRUE(c.toLeft ? play.Swap(right, left) : play.Swap(left, right));
        EXPECT_BOARD(play.map, c.after);
    }
}
