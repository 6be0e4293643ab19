// Pictures that are drawn by lines of content. Places count the 256 pixels of a master from its upper left corner.
//
//   {"box": [x, y, w, h], "round": 30}    {"oval": [x, y, w, h]}    {"star": [x, y, outer, inner, points]}
//   {"line": [x, y, x, y ...], "round": half its width}             {"polygon": [x, y, x, y ...], "round": 4}
//
// "fill" is a colour, "#RRGGBB" or "#RRGGBBAA", or two from the top down. "edge" is the colour of its outer "thick"
// pixels, "hollow" leaves only so many, "bevel" lights so many from above, and "soft" blurs so many.
#pragma once
#include "engine/data/JsonFwd.h"
#include "engine/view/paint/Sheet.h"

namespace paint {
float NumberIn(const Json& picture, const char* key, float otherwise = 0);
Color ColorIn(const Json& picture, const char* key);  // white when it names none
void DrawShapes(Sheet& onto, const Json& shapes);
Sheet Halo(const Sheet& of, float reach);  // its white shape, grown and soft at the edge
}  // namespace paint
