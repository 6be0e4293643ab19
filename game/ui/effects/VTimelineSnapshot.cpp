/*
 * Registers the type name of a component whose members need no code of their own.
 */
#include "game/ui/effects/VTimelineSnapshot.h"

TYPE_NAME(VTimelineSnapshot, "VTimelineSnapshot");
