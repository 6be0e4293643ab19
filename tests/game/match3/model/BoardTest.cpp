#include "tests/game/match3/BoardText.h"

#include "game/match3/engine/VPatternUtil.h"
#include "game/match3/model/VEraseRandom.h"

using namespace VMatch3;
struct Board : Game {};

TEST_F(Board, IsDrawnAndPrinted) {
    const char* drawn = R"(
        A   Bj  .
        Ai2 _   Csu
        ~   *   t2 )";
    TextBoard b(drawn);
    // What covers a piece is printed in the order of the layers.
    EXPECT_BOARD(b.map, R"(
        A   Bj  .
        Ai2 _   Cus
        ~   *   t2 )");
}

TEST_F(Board, StartsWithAMoveAndWithoutAMatch) {
    for (int seed = 1; seed <= 200; ++seed) {
        VEraseRandom::generator.SetSeed(seed * 1000);
        Random::Seed(seed);
        VEraseMap map(PageOf(9, 9), nullptr, true);
        ASSERT_TRUE(map.HasPossibleMove()) << Drawn(map);
        ASSERT_TRUE(VPatternUtil::FindErasePatterns(map).empty()) << Drawn(map);
        ASSERT_EQ(Drawn(map).find('.'), std::string::npos);
    }
}
