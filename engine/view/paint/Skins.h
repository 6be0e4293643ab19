// What is painted by name, at its final size: the pieces of the interface, rooms, furniture and scenery.
#pragma once
#include <string>

#include "engine/view/paint/Sheet.h"

namespace paint {
struct Skin {
    Sheet sheet = {};
    int margin = 0;                     // how far shadows and tails reach beyond the wanted size, on each side
    int above = 0;                      // how far they reach above and below it
    int wide = 0;                       // its final width: the middle column is repeated; 0: it is there already
    Shared<Texture> texture = nullptr;  // of a whole screen, which has no sheet: see Strips.h
    int raised = 0;                     // how much further it reaches at the top, and less at the bottom

    Shared<Texture> ToTexture() const { return texture ? texture : sheet.ToTexture(wide); }
};

// "card", "button.buy" (the part behind the dot names colours of the theme). False when there is no such skin.
bool HasSkin(const std::string& name);
Skin PaintSkin(const std::string& name, int w, int h);
}  // namespace paint
