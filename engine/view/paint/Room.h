// A room, and the furniture that the package of pictures lacks. Templates put it in: content/Rooms.
#pragma once
#include "engine/view/Theme.h"
#include "engine/view/paint/Skins.h"
#include "engine/view/paint/Views.h"

namespace paint {
Skin Room(int w, int h);  // empty: wallpaper, a white wainscot and planks

// From Gingham on, walls have tiles below instead of a wainscot.
enum class WallPattern { Stripes, Blossoms, Lattice, Peeling, Gingham, Lemons, Waves, Greasy };
enum class FloorPattern { Planks, Tiles, Carpet, Worn, Bricks };
enum class WindowDress { Curtains, Awning, Shutters, Boards };
enum class BedFrame { Wooden, Painted, Worn };
enum class RugPattern { Flower, Rings, Checks };

// Their colours are light, middle and dark.
Skin Wall(int w, int h, const Palette& p, WallPattern pattern);                   // 1920 x 742; a small one is a sample
Skin Floor(int w, int h, const Palette& p, FloorPattern pattern);                 // 1920 x 338; a small one is a sample
Skin Window(int w, int h, const Palette& p, WindowDress dress, WindowView view);  // as large as its glass
Skin Rug(int w, int h, const Palette& p, RugPattern kind);
Skin Blueprint(int w, int h, const Palette& p);  // its squared paper
Skin Shelf(int w, int h, const Palette& p);      // as large as its board
Skin Cabinet(int w, int h, const Palette& p);
Skin Bed(int w, int h, const Palette& quilt, BedFrame frame);  // from the side
Skin Table(int w, int h, const Palette& p);                    // round, on one leg
}  // namespace paint
