#include "game/activities/streak/VGameConstantWinQuitDialog.h"

#include "game/match3/game/PlayTypes.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VGameConstantWinQuitDialog, "Game_Constant_Win_Quit_Dialog");

void VGameConstantWinQuitDialog::OnGiveUp() {
    VUIManager::PopDialog(
        this, [] { Send(GameEvents::EraseExitManually::Create(VMatch3::VEraseExitOption::MANUALLY_EXIT)); });
}
