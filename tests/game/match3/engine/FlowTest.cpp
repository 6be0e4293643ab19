#include "game/match3/model/VEraseRandom.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3;
struct EraseFlow : Game {};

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
        EXPECT_EQ(play.Swap(c.from, c.to), c.isValid);
        EXPECT_BOARD(play.map, c.after);
    }
}

TEST_F(EraseFlow, RandomPlaysSettleAndEnd) {
    for (int seed = 1; seed <= 20; ++seed) {
        SCOPED_TRACE(seed);
        VEraseRandom::generator.SetSeed(seed);
        Random::Seed(seed);
        Playing play(PageOf(9, 9));
        for (play.Settle(); !play.ended;) {
            auto move = play.map.GetHintMove(&play.runtime);
            ASSERT_TRUE(move) << Drawn(play.map);
            ASSERT_TRUE(play.Swap(move->from, move->to)) << Drawn(play.map);
        }
        EXPECT_FALSE(*play.ended);
        EXPECT_EQ(play.runtime.moveLeft, 0);
        EXPECT_EQ(Drawn(play.map).find('.'), std::string::npos) << Drawn(play.map);
    }
}
