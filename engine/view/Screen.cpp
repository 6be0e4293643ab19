#include "engine/view/Screen.h"

#include <algorithm>
#include <cmath>
#include <utility>

// In fours, so that the middle is a whole pixel too, and what lies half way between that and an edge.
static float wholePixels(float side) { return 4 * std::round(side / 4); }

static void takeCanvas(float width, float height) {
    Screen::width = width;
    Screen::height = height;
    Screen::safeArea = Screen::world = {-width / 2, -height / 2, width, height};
}

void Screen::ShowAll() { takeCanvas(mostWidth, mostHeight); }

void Screen::TakeShapeOf(Vector2 device) {
    if (device.x < device.y) std::swap(device.x, device.y);  // a phone that is still upright while the game starts
    pixels = device;
    const float shape = device.x / device.y;
    const bool isTheSame = std::fabs(device.x - device.y * width / height) < 1;  // windows have whole pixels
    if (isTheSame) return;
    takeCanvas(std::clamp(wholePixels(leastHeight * shape), leastWidth, mostWidth),
               std::clamp(wholePixels(leastWidth / shape), leastHeight, mostHeight));
}

void Screen::TakeSafeArea(const Box& ofDevice) {
    const float scale = std::max(width / pixels.x, height / pixels.y);  // bars take what the canvas leaves
    const Vector2 size = ofDevice.Size() * scale;
    const Vector2 middle = (ofDevice.Center() - pixels * 0.5f) * scale;
    safeArea = Box{middle.x - size.x / 2, -middle.y - size.y / 2, size.x, size.y}.Common(world);
}
