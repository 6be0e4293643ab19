#include "game/social/VMainInboxDialog.h"

TYPE_NAME(VMainInboxDialog, "VMainInboxDialog");
