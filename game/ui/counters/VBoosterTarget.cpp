/*
 * Registers the booster target by class name, so that IsA knows it.
 */
#include "game/ui/counters/VBoosterTarget.h"

FLY_TARGET(VBoosterTarget);
