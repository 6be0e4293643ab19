#pragma once
#include "engine/core/NamedEnum.h"

// How a timed event stands, in its record and for its dialog. It waits for its bundle and the story of its start.
NAMED_ENUM(EventState, Open, Close, Wait, Notice)
