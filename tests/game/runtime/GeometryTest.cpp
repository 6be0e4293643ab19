/*
 * Compares the direction, curve, distance and tolerance helpers with values worked out by hand.
 */
#include "game/runtime/GameUtils.h"

using namespace GameUtils;

TEST_F(Game, DirectionsTurnCounterclockwiseAndJitterWithinTheirRange) {
    EXPECT_FLOAT_EQ(DirToQuat(0, 1).z, 90);
    // Left is 180 degrees, plus the offset of 10; the sum is not wrapped to -170.
    EXPECT_FLOAT_EQ(DirToQuat(-1, 0, 10).z, 190);
    EXPECT_TRUE(VectorApproximateEqual(Rotate({1, 2}, std::acos(0.f)), Vector3(-2, 1)));
    for (int i = 0; i < 100; ++i) {
        Vector2 dir = JitterDir({1, 0}, 0.5f);
        EXPECT_NEAR(dir.Length(), 1, 1e-5);
        EXPECT_LE(std::fabs(dir.y), 0.5001f);
    }
}

TEST_F(Game, CurvesLeadFromTheirStartToTheirEnd) {
    // The points weigh 0.25, 0.5 and 0.25 here.
    EXPECT_EQ(CalculateCubicBezierPoint(0.5f, {0, 0}, {1, 1}, {2, 0}), Vector3(1, 0.5f));
    struct {
        // Times outside 0 to 1 are clamped. At 0.25 the circle gives 5 * (1 - sqrt(1 - 0.25)) =
        // 0.6699.
        float t, expected;
    } curve[] = {{-1, 0}, {0, 0}, {0.25f, 0.6699f}, {0.5f, 5}, {0.75f, 9.3301f}, {2, 10}};
    for (auto& c : curve) EXPECT_NEAR(CircBoth(0, 10, c.t, 0.5f), c.expected, 1e-4) << c.t;
}

TEST_F(Game, TheFastDistanceIsAboutTheLength) {
    struct {
        float x, z;
        int expected;
    } lengths[] = {{3.9f, 4.9f, 6}, {10, 0, 10}, {-10, 10, 13}};
    // An estimate in whole numbers: (-10, 10) is 14.14 long and gives 13.
    for (auto& l : lengths) EXPECT_EQ(FastDistance(l.x, l.z), l.expected);
}

TEST_F(Game, NumbersWithinTheToleranceAreEqual) {
    // Infinity minus infinity is NaN, so a tolerance check alone would fail.
    EXPECT_TRUE(FloatEqual(1, 1.0000005f) && !FloatEqual(1, 1.00001f) && FloatEqual(INFINITY, INFINITY));
    EXPECT_TRUE(FloatApproximateEqual(1, 1.005f) && !FloatApproximateEqual(1, 1.02f));
    EXPECT_TRUE(DoubleEqual(1, 1 + 9e-9) && !DoubleEqual(1, 1 + 2e-8));
    EXPECT_TRUE(VectorEqual({1, 2, 3}, {1, 2, 3}) && !VectorEqual({1, 2, 3}, {1, 2, 3.1f}));
    EXPECT_TRUE(NearlyVectorZero({-5, 0}) && !NearlyVectorZero({0.01f, 0}));
}
