// A smooth line through points; closed when the last one is the first.
#pragma once
#include "engine/core/List.h"
#include "engine/core/Vector.h"

class SimpleSpline {
public:
    List<Vector3> mPoints;
    Vector3 Interpolate(float t) const;                 // 0 is the first point, 1 the last
    Vector3 Interpolate(int fromIndex, float t) const;  // between a point and the next

private:
    Vector3 tangent(int i) const;
};
