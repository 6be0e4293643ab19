#include "engine/view/Screen.h"

#include <algorithm>
#include <cmath>
#include <utility>

void Screen::TakeShapeOf(Vector2 device) {
    constexpr float squarest = 4 / 3.f, longest = 21 / 9.f;
    if (device.x < device.y) std::swap(device.x, device.y);  // a phone that is still upright while the game starts
    pixels = device;
    // A window has whole pixels: what is less than one of them is no other shape.
    if (std::fabs(device.x / device.y * height - width) * device.y < height) return;
    const float shape = std::clamp(device.x / device.y, squarest, longest);
    auto whole = [](float side) {
        return 4 * std::round(side / 4);
    };  // also in the middle, and between that and an edge
    width = std::max(leastWidth, whole(leastHeight * shape));
    height = std::max(leastHeight, whole(leastWidth / shape));
    safeArea = world = {-width / 2, -height / 2, width, height};
}

void Screen::TakeSafeArea(const Box& ofDevice) {
    const float scale = std::max(width / pixels.x, height / pixels.y);  // bars take what the canvas leaves
    const Vector2 size = ofDevice.Size() * scale;
    const Vector2 middle = (ofDevice.Center() - pixels * 0.5f) * scale;
    safeArea = Box{middle.x - size.x / 2, -middle.y - size.y / 2, size.x, size.y}.Common(world);
}
