#include "game/ui/VEventPass.h"

TYPE_NAME(VEventPass, "VEventPass");
