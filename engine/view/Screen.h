#pragma once
#include "engine/core/Vector.h"

// The canvas that players see, whatever the window measures. Touches and screen points count its pixels from the lower
// left corner; the world counts them from the middle. It has at least 1920 x 1080: a longer screen gives it more width,
// a squarer one more height. Beyond 21:9 and 4:3 it stands between bars.
struct Screen {
    static constexpr float leastWidth = 1920, leastHeight = 1080, mostWidth = 2520, mostHeight = 1440;
    static inline float width = leastWidth, height = leastHeight;
    static inline Box world{-width / 2, -height / 2, width, height};
    static inline Box safeArea = world;              // what no notch or round corner covers
    static inline Vector2 pixels = {width, height};  // of the device
    static Vector2 Beyond() { return {(width - leastWidth) / 2, (height - leastHeight) / 2}; }  // more on each side
    static Vector2 ToWorld(Vector2 point) { return point + world.Min(); }
    static Vector2 FromWorld(Vector2 point) { return point - world.Min(); }

    static void TakeShapeOf(Vector2 device);        // only before anything is shown
    static void ShowAll();                          // as no device does: for what is cut to each one's shape later
    static void TakeSafeArea(const Box& ofDevice);  // in its pixels, y from the top
};
