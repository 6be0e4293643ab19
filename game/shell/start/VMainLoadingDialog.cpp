#include "game/shell/start/VMainLoadingDialog.h"

TYPE_NAME(VMainLoadingDialog, "Main_Loading_Dialog");
