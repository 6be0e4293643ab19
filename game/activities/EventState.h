#pragma once
#include "engine/core/NamedEnum.h"

// How a timed event stands, in its record and for its dialog.
NAMED_ENUM(EventState, Open, Close, Wait, Notice)
