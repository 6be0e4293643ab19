#include "game/playerdata/VMainCheckFileDialog.h"

#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainCheckFileDialog, "Main_Check_File_Dialog");

void VMainCheckFileDialog::Start() { VLocalizeLabel::SetText(txtDescription, "TID_CODE_CHECK_FILE_DESC"); }
void VMainCheckFileDialog::OnClickMobileLogin() {
    Send(GameEvents::ShowMobileLoginDialog::Create());
    OnClose();
}
