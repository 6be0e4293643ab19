// Curves that also tell their direction; k runs from 0 to 1. For things that simply fly along one there is `Path`.
#pragma once
#include <array>

#include "engine/core/Vector.h"

struct BezierCurve {
    virtual ~BezierCurve() = default;
    virtual Vector3 GetPosition(float k) const = 0;
    virtual Vector3 GetTangent(float k) const = 0;
};

struct QuadraticBezierCurve : BezierCurve {
    QuadraticBezierCurve(const Vector3& start, const Vector3& control, const Vector3& end)
        : keys{start - control * 2 + end, (control - start) * 2, start} {}
    Vector3 GetPosition(float k) const override { return (keys[0] * k + keys[1]) * k + keys[2]; }
    Vector3 GetTangent(float k) const override { return keys[0] * (2 * k) + keys[1]; }
    std::array<Vector3, 3> keys;  // of k², k and 1
};

// Nobody uses this one yet.
struct CubicBezierCurve : BezierCurve {
    CubicBezierCurve(const Vector3& start, const Vector3& control1, const Vector3& control2, const Vector3& end)
        : keys{(control1 - control2) * 3 + end - start, (start - control1 * 2 + control2) * 3, (control1 - start) * 3,
               start} {}
    Vector3 GetPosition(float k) const override { return ((keys[0] * k + keys[1]) * k + keys[2]) * k + keys[3]; }
    Vector3 GetTangent(float k) const override { return (keys[0] * (3 * k) + keys[1] * 2) * k + keys[2]; }
    std::array<Vector3, 4> keys;
};
