#pragma once
#include "engine/core/Vector.h"

// The canvas that players see, whatever the window measures. Touches and screen points count its pixels from the lower
// left corner; the world counts them from the middle.
struct Screen {
    static constexpr float width = 1920, height = 1080;
    static constexpr Box world{-width / 2, -height / 2, width, height};
    static inline Box safeArea = world;  // what no notch or round corner covers
    static Vector2 ToWorld(Vector2 point) { return point + world.Min(); }
    static Vector2 FromWorld(Vector2 point) { return point - world.Min(); }
};
