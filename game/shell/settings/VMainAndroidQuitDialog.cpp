#include "game/shell/settings/VMainAndroidQuitDialog.h"

TYPE_NAME(VMainAndroidQuitDialog, "Main_Android_Quit_Dialog");
