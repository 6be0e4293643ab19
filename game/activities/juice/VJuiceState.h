#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VJuiceState, Open, Close)
