#include "game/level/dialogs/VMainNewLevelOpenDialog.h"

#include "game/playerdata/VUserData.h"

TYPE_NAME(VMainNewLevelOpenDialog, "Main_New_Level_Open_Dialog");

void VMainNewLevelOpenDialog::OnPlay() {
    OnClose();
    Send(GameEvents::ErasePrepare::Create(VUserData::Current()->GetLevel()));
}
