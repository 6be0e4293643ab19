#pragma once
#include "engine/core/NamedEnum.h"

// An entry of the calendar. The local states are those of the device's clock, before the login.
NAMED_ENUM(VActivityState, NotExist, NotYetCome, PreNotice, Running, LocalPreNotice, LocalRunning, Expired)
