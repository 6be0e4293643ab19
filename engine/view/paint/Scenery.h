// What stands behind whole screens, and the game's name. Painted once: each takes a part of a second.
#pragma once
#include "engine/view/paint/Sheet.h"

namespace paint {
Sheet Garden(int w, int h);  // hills with trees, a cottage and a castle under a sunny sky
Sheet Logo(int w, int h);    // fat letters on an arc, each in a colour of its own
}  // namespace paint
