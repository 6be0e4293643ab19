#include "game/runtime/SimpleSpline.h"

Vector3 SimpleSpline::Interpolate(float t) const {
    float at = static_cast<float>(mPoints.Count() - 1) * t;
    int from = static_cast<int>(at);
    return Interpolate(from, at - static_cast<float>(from));
}

Vector3 SimpleSpline::Interpolate(int fromIndex, float t) const {
    auto from = static_cast<size_t>(fromIndex);
    if (t == 0 || from + 1 == mPoints.size()) return mPoints[from];
    float t2 = t * t, t3 = t2 * t;
    return mPoints[from] * (2 * t3 - 3 * t2 + 1) + mPoints[from + 1] * (3 * t2 - 2 * t3) +
           tangent(fromIndex) * (t3 - 2 * t2 + t) + tangent(fromIndex + 1) * (t3 - t2);
}

// Half the way from the point before to the point after.
Vector3 SimpleSpline::tangent(int i) const {
    int last = mPoints.Count() - 1;
    bool closed = (mPoints.front() - mPoints.back()).Length() < 1e-5f;
    int before = i > 0 ? i - 1 : closed ? last - 1 : 0, after = i < last ? i + 1 : closed ? 1 : last;
    return (mPoints[static_cast<size_t>(after)] - mPoints[static_cast<size_t>(before)]) * 0.5f;
}
