#include "game/level/dialogs/VM3NextPageDialog.h"

TYPE_NAME(VMatch3::VM3NextPageDialog, "Game_image_Next_Page_Dialog");
