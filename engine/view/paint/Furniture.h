// Furniture that the package of pictures lacks; more of it stands in Room.h and Yard.h.
#pragma once
#include "engine/view/Theme.h"
#include "engine/view/paint/Skins.h"

namespace paint {
enum class Garland { Bulbs, Flags, Lanterns, Rope };

// Their colours are light, middle and dark.
Skin Stove(int w, int h, const Palette& p, bool isLit);
Skin Fridge(int w, int h, const Palette& p);
Skin Lamps(int w, int h, const Palette& p, bool areLit);  // three, hanging from above
Skin LongTable(int w, int h, const Palette& cloth);
Skin Bookcase(int w, int h, const Palette& p);
Skin Piano(int w, int h, const Palette& p);
Skin Beanbag(int w, int h, const Palette& p);
Skin Sofa(int w, int h, const Palette& p);  // a narrow one is an armchair
Skin FloorLamp(int w, int h, const Palette& p, bool isLit);
Skin Sunlight(int w, int h, const Palette& p);
Skin Tipi(int w, int h, const Palette& p);  // a tent to read in
Skin GarlandAcross(int w, int h, const Palette& p, Garland kind);
}  // namespace paint
