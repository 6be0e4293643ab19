// What only some need of vectors.
#pragma once
#include <numbers>

#include "engine/core/Vector.h"

// For code that does the same in both directions. Axis 1 is the vertical one, any other the horizontal one.
template <class Vector> float& OnAxis(Vector& v, int axis) { return axis == 1 ? v.y : v.x; }
template <class Vector> float OnAxis(const Vector& v, int axis) { return axis == 1 ? v.y : v.x; }

// A step of that length, which ends exactly at `to` when that is nearer.
inline float MoveTowards(float from, float to, float step) {
    return std::fabs(to - from) <= step ? to : from + std::copysign(step, to - from);
}
inline Vector2 MoveTowards(Vector2 from, Vector2 to, float step) {
    float distance = (to - from).Length();
    return distance <= step ? to : from + (to - from) * (step / distance);
}

// In degrees, against the clock; 0 when one of them has no length.
inline float SignedAngle(Vector2 from, Vector2 to) {
    float across = from.x * to.y - from.y * to.x, along = from.x * to.x + from.y * to.y;
    return across == 0 && along == 0 ? 0 : std::atan2(across, along) * 180 / std::numbers::pi_v<float>;
}
