#include "game/playerdata/VMainCheckFileDialog.h"

#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VMainCheckFileDialog, "Main_Check_File_Dialog");

void VMainCheckFileDialog::Start() { txtDescription->text = GameUtils::Localization("TID_CODE_CHECK_FILE_DESC"); }
void VMainCheckFileDialog::OnClickMobileLogin() {
    Send(GameEvents::ShowMobileLoginDialog::Create());
    OnClose();
}
