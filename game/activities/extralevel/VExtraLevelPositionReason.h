#pragma once
#include "engine/core/NamedEnum.h"

// Why the screen of the extra levels opens: from the home, or after one of them.
NAMED_ENUM(VExtraLevelPositionReason, NONE, INIT, LEVEL_FINISH)
