#pragma once
#include "engine/core/NamedEnum.h"

// How a row of the table event stands. The local states are PreNotice and Running before the login.
NAMED_ENUM(VActivityState, NotExist, NotYetCome, PreNotice, Running, LocalPreNotice, LocalRunning, Expired)
