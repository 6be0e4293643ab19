// When dialogs may open by themselves: the names that the pop_dialog table uses. Every file of the game sees them.
#pragma once
#include "engine/core/NamedEnum.h"

NAMED_ENUM(VPopCondition, NULL_, enter_home, m3_retry_no_energy, logged_in, m3_pass, unlock_home, m3_fail, switch_room,
           m3_extra, switch_extra, switch_palace_room, enter_palace, palace_m3_pass, palace_m3_fail)
