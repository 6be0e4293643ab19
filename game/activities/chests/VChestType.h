#pragma once
#include "engine/core/NamedEnum.h"

// The table that says what a chest of cards holds.
NAMED_ENUM(VChestType, LEVEL, CHALLENGE)
