#pragma once
#include <string>

#include "engine/view/paint/Sheet.h"

namespace paint {
// What pictures name as their "draw": stripes, ice and the like, on a sheet of 256 x 256 pixels.
void DrawLayer(Sheet& onto, const std::string& what);
}  // namespace paint
