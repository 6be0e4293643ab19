/*
 * Holds just the type's name, as OnSelect is defined in the header.
 */
#include "game/ui/widgets/VInputFieldSelectHandler.h"

TYPE_NAME(VInputFieldSelectHandler, "VInputFieldSelectHandler");
