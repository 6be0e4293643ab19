#pragma once
#include "engine/core/NamedEnum.h"

// What some accounts may open although the rules would keep it closed.
NAMED_ENUM(VAccountPrivilege, OpenLatestFestival, OpenLatestPiggyBank, OpenBattlePass, OpenHouseReturn,
           OpenAllLimitRepayPack)
