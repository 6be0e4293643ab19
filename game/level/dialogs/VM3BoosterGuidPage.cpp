#include "game/level/dialogs/VM3BoosterGuidPage.h"

TYPE_NAME(VM3BoosterGuidPage, "VM3BoosterGuidPage");
