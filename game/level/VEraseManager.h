// The level manager. NOT THERE YET.
#pragma once
#include "game/match3/game/VEraseManager.h"
