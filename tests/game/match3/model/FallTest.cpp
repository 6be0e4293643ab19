#include "game/match3/engine/VDropSegment.h"
#include "game/match3/engine/VEraseFlow.h"
#include "game/match3/model/VEraseRandom.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;

struct Falling : Game {
    VEraseRuntimeData runtime;
    EraseAnimSink anims;
    VEraseFlow flow{runtime, anims};

    int Settle(VEraseMap& map) {  // the ticks until nothing moves
        flow.eraseMap = &map;
        VDropSegment drop;
        drop.Init(flow, false);
        int ticks = 0;
        while (drop.FallOneTick())
            if (++ticks > 2000) return -1;
        return ticks;
    }
};

TEST_F(Falling, PiecesFallAndSlideUntilTheyRest) {
    struct {
        const char *before, *after;
    } cases[] = {
        {"A \n . \n .", ". \n . \n A"},
        {"A \n B \n . \n C", ". \n A \n B \n C"},
        {"A \n _ \n .", "A \n _ \n ."},                      // nothing falls over a gap
        {"A \n ~ \n .", ". \n ~ \n A"},                      // but through air
        {"Aj \n . \n .", ". \n . \n Aj"},                    // jelly falls with its piece
        {"Ai \n . ", "Ai \n ."},
        {"Au \n . ", ". \n Au"},
        {"An \n . ", ".n \n A"},                             // a net stays and lets it through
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
        {". . . \n . s . \n . . .", ""},          // below the stone they slide in
        {". . . \n s s s \n . . .", "<0,0><1,0><2,0>"},
        {". s . \n . . . \n . . .", ""},
        {". _ . \n . . . \n . . .", ""},
        {". ~ . \n . . . \n . . .", ""},
    };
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
