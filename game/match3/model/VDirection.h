#pragma once
#include "engine/core/NamedEnum.h"

namespace VMatch3 {
// The neighbours of a place on the board.
NAMED_ENUM(VDirection, NONE, LEFT, RIGHT, TOP = 16, BOTTOM = 32, LEFT_TOP = LEFT | TOP, RIGHT_TOP = RIGHT | TOP,
           LEFT_BOTTOM = LEFT | BOTTOM, RIGHT_BOTTOM = RIGHT | BOTTOM)
FLAGS(VDirection)
}  // namespace VMatch3
