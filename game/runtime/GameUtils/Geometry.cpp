/*
 * Computes directions, curve points, distances and comparisons from its arguments alone; only
 * JitterDir also draws from the random generator, and it turns its offset with Rotate.
 */
#include "game/runtime/GameUtils/Geometry.h"

#include <numbers>

namespace GameUtils {
static constexpr float pi = std::numbers::pi_v<float>;

// For x 0 and y 1 the result is 90 degrees about z, before addAngle.
Vector3 DirToQuat(float x, float y, float addAngle) { return {0, 0, std::atan2(y, x) * 180 / pi + addAngle}; }

Vector2 Rotate(Vector2 v, float angle) {
    float c = std::cos(angle), s = std::sin(angle);
    return {v.x * c - v.y * s, v.x * s + v.y * c};
}

Vector2 JitterDir(Vector2 dir, float range) {
    float far = std::sqrt(Random::Value());  // as many points in every part of the circle
    Vector2 moved = dir + Rotate({far * range, 0}, Random::Range(0.f, 2 * pi));
    float length = moved.Length();
    // A zero vector has no direction and is returned as it is, which avoids dividing by 0.
    return length > 0 ? moved * (1 / length) : moved;
}

Vector3 CalculateCubicBezierPoint(float t, const Vector3& startPos, const Vector3& controlPos, const Vector3& endPos) {
    float rest = 1 - t;
    return startPos * (rest * rest) + controlPos * (2 * rest * t) + endPos * (t * t);
}

float CircBoth(float a, float b, float t, float factor) {
    t = Clamp01(t);
    // With factor 0.5 and t 0.25, u is 0.5 and arc about 0.866, so about 0.067 of the way is done.
    // Both halves meet midway, where arc is 0.
    float u = t < 0.5f ? 2 * t : 2 * t - 2, arc = std::pow(1 - u * u, factor);
    return a + (b - a) * 0.5f * (t < 0.5f ? 1 - arc : 1 + arc);
}

int FastDistance(float xDiff, float zDiff) {
    int x = std::abs(ToInt(xDiff)), z = std::abs(ToInt(zDiff)), less = std::min(x, z);
    // For 30 and 40 this is 70 - 15 - 7 + 1 = 49, where the true length is 50.
    return x + z - (less >> 1) - (less >> 2) + (less >> 4);
}

// Compares axis by axis, so the distance between two equal vectors may be larger than epsilon.
static bool eachWithin(const Vector3& a, const Vector3& b, float epsilon) {
    return Within(a.x, b.x, epsilon) && Within(a.y, b.y, epsilon) && Within(a.z, b.z, epsilon);
}
bool VectorEqual(const Vector3& left, const Vector3& right) { return eachWithin(left, right, kFloatEpsilon); }
bool VectorApproximateEqual(const Vector3& left, const Vector3& right) {
    return eachWithin(left, right, kFloatApproximateEpsilon);
}
}  // namespace GameUtils
