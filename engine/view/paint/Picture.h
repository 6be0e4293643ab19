// Pictures as content/pictures.json and content/Pictures/*.json describe them:
//
//   "apple": "1f34e"                       as it comes with the package, by its code; or another picture's name
//   "chest": "Rooms/event/chest_0"         drawn in content/Art
//   "sofa_red": {"of": "sofa", "only": "#3F7BE0", "tint": "#E5475F", "amount": 0.9}
//   "apple_v": {"of": "apple", "layers": [{"draw": "stripesV", "inside": true}]}
//
// Colours: "hue" (degrees), "sat", "light", "gamma", "alpha", "tint" by "amount"; with "only" just what has that hue.
// Places: "mirror", "rot" (degrees), "scale", "x" and "y" (in parts of the size). "layers" are pictures on top, "under"
// it, or "inside" its outline. "shapes" are drawn on it (Shapes.h); "halo" leaves its outline, grown by so much.
// "shadow" says how dark the picture's shadow is, 0 that it has none.
#pragma once
#include <set>
#include <string>
#include <vector>

#include "engine/view/paint/Sheet.h"

namespace paint {
constexpr int MasterSize = 256;

// Takes up these changed files of the content, descriptions or drawings, and names all pictures that look different
// now, but none that have gone. Painters may go on meanwhile.
std::set<std::string> PicturesChangedBy(const std::vector<std::string>& files);
bool HasPicture(const std::string& name);
// MasterSize in both directions. An unknown name gives a tile in a colour of its own.
Sheet PaintPicture(const std::string& name);
// The picture at its final size with its shadow, and how wide a margin that has added on each side.
std::pair<Sheet, int> PaintWithShadow(const std::string& name, int side);
}  // namespace paint
