#include "game/runtime/SimpleSpline.h"

void SimpleSpline::RecalcTangents() {
    size_t n = mPoints.size();
    if (n < 2) return;
    bool closed = (mPoints.front() - mPoints.back()).Length() < 1e-5f;
    mTangents.resize(n);
    for (size_t i = 0; i < n; ++i) {
        size_t before = i > 0 ? i - 1 : closed ? n - 2 : 0, after = i + 1 < n ? i + 1 : closed ? 1 : i;
        mTangents[i] = (mPoints[after] - mPoints[before]) * 0.5f;
    }
}

Vector3 SimpleSpline::Interpolate(float t) const {
    float way = static_cast<float>(GetNumPoints() - 1) * t;
    int from = static_cast<int>(way);
    return Interpolate(from, way - static_cast<float>(from));
}

Vector3 SimpleSpline::Interpolate(int fromIndex, float t) const {
    auto i = static_cast<size_t>(fromIndex);
    if (i + 1 == mPoints.size() || t == 0) return mPoints[i];
    float rest = 1 - t;
    return mPoints[i] * ((1 + 2 * t) * rest * rest) + mPoints[i + 1] * ((3 - 2 * t) * t * t) +
           mTangents[i] * (t * rest * rest) - mTangents[i + 1] * (t * t * rest);
}
