#pragma once
#include "engine/core/NamedEnum.h"

// The local states are those of the device's clock, before the login.
NAMED_ENUM(VFestivalState, NotYetCome, PreNotice, Running, LocalPreNotice, LocalRunning, Overtime)
