#include "game/account/login/VMainLoginSelectDialog.h"

#include "game/account/VSocialManagerApple.h"
#include "game/ui/VLocalizationManager.h"

TYPE_NAME(VMainLoginSelectDialog, "Main_Login_Select_Dialog");

void VMainLoginSelectDialog::Start() {
    txtLoginButton->text = VLocalizationManager::Instance()->Translate("TID_CODE_MOBILE_APPLE_LOGIN");
}

void VMainLoginSelectDialog::OnClickLogin() {
    if (VSocialManagerApple::IsSupport())
        Send<GameEvents::ShowLoginWaySelectDialog>();
    else
        Send<GameEvents::ShowMobileLoginDialogOnTop>();
}
