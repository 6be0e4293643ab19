/*
 * Gives VPathPoint its type name; the mark is drawn in Frame.
 */
#include "game/debug/VPathPoint.h"

TYPE_NAME(VPathPoint, "VPathPoint");
