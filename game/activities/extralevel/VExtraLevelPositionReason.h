#pragma once
#include "engine/core/NamedEnum.h"

// Why the player stands at another level of the event now.
NAMED_ENUM(VExtraLevelPositionReason, NONE, INIT, LEVEL_FINISH)
