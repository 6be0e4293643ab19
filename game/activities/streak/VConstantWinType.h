// The kinds of win streaks.
#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VConstantWinType, INVALID, COMMON, NEWBIE, REDUCE, COMMONRESKIN, REDUCESPECIAL, PRECLEAR, COMMON6)
