#pragma once
#include "engine/core/NamedEnum.h"

// A timed event with a record and a dialog of its own.
NAMED_ENUM(EventState, Open, Close, Wait, Notice)
