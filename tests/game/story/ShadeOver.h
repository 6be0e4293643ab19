// How solid a shade is over a point of the world, from 0 to 1.
#pragma once
#include "engine/view/Screen.h"
#include "game/story/tutorials/VManualShape.h"

inline float ShadeOver(Vector2 point, const VManualShape& shade) {
    const Box &screen = Screen::world, &part = shade.textureArea;
    const Box textured = Box::Between(screen.At(part.Min()), screen.At(part.Max()));
    if (!textured.Contains(point)) return 1;
    return shade.texture->ColorAt({(point.x - textured.x) / textured.w, (point.y - textured.y) / textured.h}).a;
}
