#pragma once
#include "engine/data/JsonFwd.h"
#include "engine/view/paint/Sheet.h"

namespace paint {
void Recolour(Sheet& sheet, const Json& picture);  // as the picture's "hue", "tint" ... say: see Picture.h
}  // namespace paint
