// Angles are degrees, counter-clockwise from above.
#pragma once
#include <numbers>

#include "engine/core/Vector.h"

namespace WheelAngles {
inline constexpr float DEGREE = std::numbers::pi_v<float> / 180;

inline Vector2 Outwards(float angle, float distance) {
    return {-std::sin(angle * DEGREE) * distance, std::cos(angle * DEGREE) * distance};
}
inline float Of(Vector2 v) { return std::atan2(-v.x, v.y) / DEGREE; }
inline float Between(float from, float to) { return std::remainder(to - from, 360.f); }  // the shorter way
}  // namespace WheelAngles
