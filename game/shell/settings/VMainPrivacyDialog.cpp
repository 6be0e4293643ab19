#include "game/shell/settings/VMainPrivacyDialog.h"

TYPE_NAME(VMainPrivacyDialog, "Main_Privacy_Dialog");
