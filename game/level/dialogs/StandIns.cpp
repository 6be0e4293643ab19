// NOT THERE YET: whoever builds one of these registers it in a file of its own.
#include "game/level/dialogs/VM3BoosterGuidPage.h"
#include "game/level/dialogs/VM3GameRestartDialog.h"
#include "game/level/dialogs/VM3PregameDialog.h"

TYPE_NAME(VM3PregameDialog, "Game_Start_Dialog");
TYPE_NAME(VM3GameRestartDialog, "Game_Lose_Restart_Dialog");
TYPE_NAME(VM3BoosterGuidPage, "VM3BoosterGuidPage");
