#pragma once
#include <string>

#include "engine/core/Pointers.h"
#include "engine/view/Painters.h"
#include "engine/view/Texture.h"
#include "engine/view/Theme.h"

// One letter as it is painted: what lies under all letters of a text, and the letter itself. Both begin at `corner`,
// counted from the pen's place in the middle of the line, y upwards.
struct Glyph {
    Shared<Texture> under, over;
    Vector2 corner;
};

// The letters of the fonts. Only Paint is for painters: the rest is asked by the game's own thread, and has no locks.
class Font {
public:
    static float Advance(char32_t letter, const std::string& font, int size);
    // Has it painted, once for every look.
    static Shared<Painting<Glyph>> Order(char32_t letter, const TextStyle& style, int pixels);
    static Glyph Paint(char32_t letter, const TextStyle& style, int pixels);
};
