#include "game/runtime/BezierCurve.h"
#include "game/runtime/SimpleSpline.h"

namespace {
struct Curves : Game {};
}  // namespace

TEST_F(Curves, BezierCurvesTellPlaceAndDirection) {
    QuadraticBezierCurve arc({0, 0}, {1, 2}, {2, 0});
    EXPECT_EQ(arc.GetPosition(0.5f), Vector3(1, 1));
    EXPECT_EQ(arc.GetTangent(0), Vector3(2, 4));
    CubicBezierCurve bow({1, 0}, {2, 2}, {4, 2}, {5, 0});
    EXPECT_EQ(bow.GetPosition(0), Vector3(1, 0));
    EXPECT_EQ(bow.GetPosition(1), Vector3(5, 0));
    EXPECT_EQ(bow.GetPosition(0.5f), Vector3(3, 1.5f));
    EXPECT_EQ(bow.GetTangent(0), Vector3(3, 6));
}

TEST_F(Curves, SplinesGoThroughTheirPoints) {
    SimpleSpline line;
    line.AddPoint({0, 0});
    EXPECT_EQ(line.Interpolate(0.7f), Vector3(0, 0));
    line.AddPoint({1, 0});
    line.AddPoint({2, 0});
    EXPECT_EQ(line.Interpolate(0.25f), Vector3(0.4375f, 0));
    EXPECT_EQ(line.Interpolate(0.5f), Vector3(1, 0));
    EXPECT_EQ(line.Interpolate(1), Vector3(2, 0));
    SimpleSpline ring;
    for (Vector3 p : {Vector3(0, 0), Vector3(2, 0), Vector3(2, 2), Vector3(0, 0)}) ring.AddPoint(p);
    Vector3 leave = ring.Interpolate(0, 0.001f) - ring.Interpolate(0.f),
            arrive = ring.Interpolate(1.f) - ring.Interpolate(2, 0.999f);
    EXPECT_NEAR((leave - arrive).Length(), 0, 1e-4f);
}
