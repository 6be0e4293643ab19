#include "game/account/dialogs/VMainPlayerCardDialog.h"

#include "game/account/Masked.h"
#include "game/account/social/VSocialManagerSMS.h"
#include "game/network/VGameNetwork.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPlayerCardDialog, "Main_Player_Card_Dialog");

void VMainPlayerCardDialog::Init() {
    const LoginProgress& login = VGameNetwork::login;
    bool isSignedIn = VSocialManagerSMS::IsLoggedIn();
    VLocalizeLabel::SetText(txtLoginRewardNum, "TID_CODE_BIND_REWARD", VGameRuntime::GameConfig()->MobileBindRewardGem);
    VLocalizeLabel::SetText(txtButtonText,
                            isSignedIn && !login.IsRefused() ? "TID_CODE_CONFIRM" : "TID_CODE_MOBILE_LOGIN");
    goLoginRewardRoot->SetActive(!isSignedIn);
    goLoginTitleRoot->SetActive(isSignedIn && login.IsOnline());
    btnLogout->SetActive(isSignedIn);
    txtPlayerPhone->align = isSignedIn ? TextAlign::Left : TextAlign::Center;
    if (!isSignedIn) {
        VLocalizeLabel::SetText(txtPlayerPhone, "TID_CODE_MOBILE_OFFLINE");
        return;
    }
    Listen<SocialProps::UserInfo>([this](auto& e) {
        VLocalizeLabel::SetText(txtPlayerPhone, "TID_CODE_MOBILE_ACCOUNT_NUM", MaskedMobile(e.info->mobile));
    });
}

void VMainPlayerCardDialog::OnClickMobileLogin() {
    if (VSocialManagerSMS::IsLoggedIn() && !VGameNetwork::login.IsRefused())
        CloseDialog();
    else
        Send<GameEvents::ShowMobileLoginDialog>();
}
