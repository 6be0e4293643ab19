#include "game/debug/VDebugDraw.h"
#include "tests/engine/view/Drawing.h"

struct DebugDraw : Drawing {};

TEST_F(DebugDraw, MarksStayUntilTheyAreClearedAndSingleLinesForAFrame) {
    const Vector2 leftEdge{-300, 0}, tip{100, 90};
    auto marks = Add<VDebugDraw>();
    marks->AddRectColor({-300, -200, 600, 400}, {1, 0, 0, 1});
    World::Frame();
    VDebugDraw::DrawPoint({100, 50, 0}, {0, 0, 1, 1}, 40);
    EXPECT_NE(At(Drawn(), leftEdge), 0u);
    EXPECT_NE(At(Drawn(), tip), 0u);
    World::Frame();
    EXPECT_NE(At(Drawn(), leftEdge), 0u);
    EXPECT_EQ(At(Drawn(), tip), 0u);
    marks->ClearAll();
    World::Frame();
    EXPECT_EQ(At(Drawn(), leftEdge), 0u);
}
