#pragma once
#include "engine/core/NamedEnum.h"

// The state that most activity records save, each under its own name: `using State = VPeriodState;`
NAMED_ENUM(VPeriodState, OPEN, CLOSE)
