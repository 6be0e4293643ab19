#include "game/account/login/VMainLoginSelectDialog.h"

#include "game/account/social/VSocialManagerApple.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainLoginSelectDialog, "Main_Login_Select_Dialog");

void VMainLoginSelectDialog::Start() { VLocalizeLabel::SetText(txtLoginButton, "TID_CODE_MOBILE_APPLE_LOGIN"); }

void VMainLoginSelectDialog::OnClickLogin() {
    if (VSocialManagerApple::IsSupport())
        Send<GameEvents::ShowLoginWaySelectDialog>();
    else
        Send<GameEvents::ShowMobileLoginDialogOnTop>();
}
