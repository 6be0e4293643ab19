// Directions, curves and tolerances. Rotations are degrees about the axes, as scene objects have them.
#pragma once
#include "engine/core/Vector.h"

namespace GameUtils {
constexpr float kFloatEpsilon = 1e-6f, kFloatApproximateEpsilon = 0.01f, kFloatSimilarEpsilon = 0.009f;
constexpr double kDoubleEpsilon = 1e-8f;  // the float next to 1e-8

inline Vector2 ConvertToV2(const Vector3& v) { return {v.x, v.y}; }
inline Vector2 ConvertToXZ(const Vector3& v) { return {v.x, v.z}; }
inline float DistSqVector2(const Vector3& v1, const Vector3& v2) {
    Vector2 d = ConvertToV2(v1 - v2);
    return d.x * d.x + d.y * d.y;
}

// ---- directions; angles are radians ----
Vector3 DirToQuat(float x, float y, float addAngle = 0);  // turns right into this direction, plus `addAngle` degrees
inline Vector3 RotationVecZ(float angle) { return {std::cos(angle), std::sin(angle)}; }
Vector2 Rotate(Vector2 v, float angle);
Vector2 JitterDir(Vector2 dir, float range);

// ---- curves ----
// With its single control point the curve is a quadratic one, in spite of the name.
Vector3 CalculateCubicBezierPoint(float t, const Vector3& startPos, const Vector3& controlPos, const Vector3& endPos);
float CircBoth(float a, float b, float t, float factor);  // slow at both ends; a quarter circle each with 0.5

// About the length, from whole numbers only.
int FastDistance(float xDiff, float zDiff);
inline int FastDistance(const Vector3& src, const Vector3& dst) { return FastDistance(dst.x - src.x, dst.z - src.z); }

// ---- tolerances: what is no number equals everything ----
template <class F> bool Within(F left, F right, F epsilon) {
    return !(left - right > epsilon || left - right < -epsilon);
}
inline bool FloatEqual(float left, float right) { return Within(left, right, kFloatEpsilon); }
inline bool FloatApproximateEqual(float left, float right) { return Within(left, right, kFloatApproximateEpsilon); }
inline bool DoubleEqual(double left, double right) { return Within(left, right, kDoubleEpsilon); }
bool VectorEqual(const Vector3& left, const Vector3& right);
bool VectorApproximateEqual(const Vector3& left, const Vector3& right);
inline bool NearlyVectorZero(const Vector3& vec) {  // whatever is below zero counts as zero
    return vec.x < kFloatApproximateEpsilon && vec.y < kFloatApproximateEpsilon && vec.z < kFloatApproximateEpsilon;
}
}  // namespace GameUtils
