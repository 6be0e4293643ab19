// A garden, seen as rooms are: what stands behind it, its ground, and what is built there.
#pragma once
#include "engine/view/Theme.h"
#include "engine/view/paint/Skins.h"

namespace paint {
enum class Fence { Pickets, Hedge, Stones, Broken };
enum class Turf { Mown, Meadow, Path, Weeds };

// Their colours are light, middle and dark.
Skin Yard(int w, int h, const Palette& p, Fence fence);  // 1920 x 742, with the sky; a small one is a sample
Skin Lawn(int w, int h, const Palette& p, Turf turf);    // 1920 x 338; a small one is a sample
Skin Bench(int w, int h, const Palette& p);
Skin Planter(int w, int h, const Palette& p);  // a box of earth
Skin Pond(int w, int h, const Palette& stones);
Skin Puddles(int w, int h, const Palette& mud);
Skin Arbor(int w, int h, const Palette& p);  // a striped roof on four posts
}  // namespace paint
