#include "game/ui/VBackButton.h"

#include "engine/scene/Template.h"

TYPE_NAME(VBackButton, "VBackButton");
