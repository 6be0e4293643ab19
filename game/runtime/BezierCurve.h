// Bezier curves as polynomials of k, from 0 at the start to 1 at the end.
#pragma once
#include "engine/core/Vector.h"

class QuadraticBezierCurve {
public:
    QuadraticBezierCurve(const Vector3& start, const Vector3& control, const Vector3& end)
        : keys{start - control * 2 + end, (control - start) * 2, start} {}
    Vector3 GetPosition(float k) const { return (keys[0] * k + keys[1]) * k + keys[2]; }
    Vector3 GetTangent(float k) const { return keys[0] * (2 * k) + keys[1]; }

private:
    Vector3 keys[3];
};

class CubicBezierCurve {
public:
    CubicBezierCurve(const Vector3& start, const Vector3& control1, const Vector3& control2, const Vector3& end)
        : keys{(control1 - control2) * 3 + end - start, (start - control1 * 2 + control2) * 3, (control1 - start) * 3,
               start} {}
    Vector3 GetPosition(float k) const { return ((keys[0] * k + keys[1]) * k + keys[2]) * k + keys[3]; }
    Vector3 GetTangent(float k) const { return (keys[0] * (3 * k) + keys[1] * 2) * k + keys[2]; }

private:
    Vector3 keys[4];
};
