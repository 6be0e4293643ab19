#include "game/social/mail/VMainInboxDialog.h"

TYPE_NAME(VMainInboxDialog, "VMainInboxDialog");
