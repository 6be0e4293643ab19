#include "game/palace/VPalaceKeyFlyTarget.h"

FLY_TARGET(VPalaceKeyFlyTarget);
