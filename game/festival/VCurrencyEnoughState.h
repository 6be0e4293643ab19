#pragma once
#include "engine/core/NamedEnum.h"

// For which rooms a festival's currency has to be enough: for the first, while the second is locked, or for all.
NAMED_ENUM(VCurrencyEnoughState, None, Room1EnoughRoom2Lock, CheckRoomAll)
