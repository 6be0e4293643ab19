#pragma once
#include "engine/core/NamedEnum.h"

// What the question whether a player has earned enough of a festival's currency is about.
NAMED_ENUM(VCurrencyEnoughState, None, Room1EnoughRoom2Lock, CheckRoomAll)
