#include "game/account/dialogs/VMainMobileAppleLoginDialog.h"

#include "game/account/VChannelInfo.h"
#include "game/account/social/VSocialManagerApple.h"
#include "game/account/social/VSocialManagerChannel.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainMobileAppleLoginDialog, "Main_Mobile_Apple_Login_Dialog");

using namespace GameEvents;

void VMainMobileAppleLoginDialog::Start() {
    VLocalizeLabel::SetText(txtMobileLoginButton, "TID_CODE_PHONE_LOGIN");
    VLocalizeLabel::SetText(txtAppleLoginButton, "TID_CODE_APPLE_LOGIN");
    VLocalizeLabel::SetText(txtOppoLoginButton, "TID_CODE_OPPO_LOGIN");
    goApple->SetActive(VSocialManagerApple::IsSupport());
    goOppo->SetActive(VSocialManagerChannel::IsSupportForChannel(VChannelType::Oppo));
}

void VMainMobileAppleLoginDialog::On(SocialConfirmLogInSMS& e) {
    if (e.confirmUse) CloseDialog();
}

void VMainMobileAppleLoginDialog::On(SocialConfirmLogInAppleSignIn& e) {
    if (!e.confirmUse) return;
    Send(PromptShowTip::Create("TID_UI_APPLE_LOGIN_SUC_TIPS"));
    CloseDialog();
}

void VMainMobileAppleLoginDialog::On(SocialConfirmLogInAndroidChannel& e) {
    if (!e.confirmUse) return;
    if (VChannelInfo::ChannelType() == VChannelType::Oppo) Send(PromptShowTip::Create("TID_UI_OPPO_LOGIN_SUC_TIPS"));
    CloseDialog();
}
