// A room, and the furniture that the package of pictures lacks. Templates put it in: content/Rooms.
#pragma once
#include "engine/view/Theme.h"
#include "engine/view/paint/Skins.h"

namespace paint {
Sheet Room(int w, int h);  // empty: wallpaper, a white wainscot and planks

// Their colours are light, middle and dark.
Skin Window(int w, int h, const Palette& curtains);  // as large as its glass
Skin Rug(int w, int h, const Palette& p);
Skin Shelf(int w, int h, const Palette& p);  // as large as its board
Skin Cabinet(int w, int h, const Palette& p);
Skin Table(int w, int h, const Palette& p);  // round, on one leg
}  // namespace paint
