// Drawings of walls and floors go on beyond the usual screen, for the longest and the squarest one: at both sides, and
// above a wall or below a floor.
#pragma once
#include "engine/view/Pictures.h"

namespace engine {
bool isWide(Vector2 drawing);
Vector2 usualPartOf(Vector2 drawing);
Painted cutToScreen(const Texture& drawing, Vector2 usualSize);  // only what this screen shows is kept
}  // namespace engine
