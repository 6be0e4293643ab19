// Lets the player choose a way to sign in.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainMobileAppleLoginDialog : public VGameDialogBase {
    CLICK(OnClickMobileLogin) { Send<GameEvents::ShowMobileLoginDialogOnTop>(); }
    CLICK(OnClickAppleLogin) { Send<GameEvents::SocialManualBindAppleSignIn>(); }
    CLICK(OnClickOppo) { Send(GameEvents::SocialManualBindChannel::Create(VChannelType::Oppo)); }
    ON(GameEvents::SocialConfirmLogInSMS, e);
    ON(GameEvents::SocialConfirmLogInAppleSignIn, e);
    ON(GameEvents::SocialConfirmLogInAndroidChannel, e);
    void Start() override;

    NODE(Text, txtMobileLoginButton, txtAppleLoginButton, txtOppoLoginButton);
    NODE(SceneObject, goApple, goOppo);
};
