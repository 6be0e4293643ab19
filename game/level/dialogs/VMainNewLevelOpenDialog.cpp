#include "game/level/dialogs/VMainNewLevelOpenDialog.h"

#include "game/shell/maindialog/VGameStartButton.h"

TYPE_NAME(VMainNewLevelOpenDialog, "Main_New_Level_Open_Dialog");

void VMainNewLevelOpenDialog::OnPlay() {
    OnClose();
    VGameStartButton::PrepareNextLevel();
}
