#include "game/debug/MarkerCircle.h"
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

TEST_F(DebugDraw, ARingIsMarkedInThePlaneOfItsObject) {
    auto ring = Add<MarkerCircle>();
    ring->type = 1;  // two circles
    ring->m_inR = 100;
    ring->m_outR = 200;
    ring->object->rotation = {90, 0, 0};  // else it is seen from the side
    World::Frame();
    const auto picture = Drawn();
    for (float radius : {100.f, 200.f}) {
        EXPECT_NE(At(picture, {radius, 0}), 0u) << radius;
        EXPECT_NE(At(picture, {0, -radius}), 0u) << radius;
    }
    EXPECT_EQ(At(picture, {150, 0}), 0u);
}
