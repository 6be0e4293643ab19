// Drawings of walls and floors go on beyond the usual screen, for the longest and the squarest one: at both sides, and
// above a wall or below a floor. So do films, on all sides. Only what this screen shows of them is kept.
#pragma once
#include "engine/view/Painted.h"

namespace engine {
bool isWide(Vector2 drawing);
Vector2 usualPartOf(Vector2 drawing);
Painted cutToScreen(const Texture& drawing, Vector2 usualSize);
Shared<Texture> cutToScreen(const std::vector<uint32_t>& pixelsOfFilm, int width, int height);
}  // namespace engine
