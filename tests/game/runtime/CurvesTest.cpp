#include "game/runtime/BezierCurve.h"
#include "game/runtime/SimpleSpline.h"

TEST(Curves, PassThroughTheirPoints) {
    QuadraticBezierCurve two({0, 0}, {1, 2}, {2, 0});
    EXPECT_EQ(two.GetPosition(0.5f), Vector3(1, 1));
    EXPECT_EQ(two.GetTangent(0), Vector3(2, 4));
    CubicBezierCurve three({0, 0, 1}, {1, 2}, {2, 4}, {8, 0, 1});
    EXPECT_EQ(three.GetPosition(0), Vector3(0, 0, 1));
    EXPECT_EQ(three.GetPosition(1), Vector3(8, 0, 1));
    EXPECT_EQ(three.GetPosition(0.5f), Vector3(17 / 8.f, 18 / 8.f, 2 / 8.f));
    EXPECT_EQ(three.GetTangent(0), Vector3(3, 6, -3));
    EXPECT_EQ(three.GetTangent(1), Vector3(18, -12, 3));
}

TEST(Curves, SplinesAreSmooth) {
    SimpleSpline line{{{0, 0}, {1, 0}, {2, 0}}};
    EXPECT_EQ(line.Interpolate(0.25f), Vector3(0.4375f, 0));
    EXPECT_EQ(line.Interpolate(0.5f), Vector3(1, 0));
    EXPECT_EQ(line.Interpolate(1), Vector3(2, 0));
    SimpleSpline closed{{{0, 0}, {1, 1}, {2, 0}, {0, 0}}};
    auto slope = [&](float t) { return closed.Interpolate(t + 0.001f) - closed.Interpolate(t); };
    EXPECT_LT((slope(0) - slope(0.999f)).Length(), 1e-4f);
    SimpleSpline point{{{3, 4}}};
    EXPECT_EQ(point.Interpolate(0.7f), Vector3(3, 4));
}
