// Offers to log in with the account that this device already has.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainLoginSelectDialog : public VGameDialogBase {
    CLICK(OnClickLogin);
    ON(GameEvents::SocialConfirmLogInSMS, e) {
        if (e.confirmUse) CloseDialog();
    }
    ON(GameEvents::SocialConfirmLogInAppleSignIn, e) {
        if (e.confirmUse) CloseDialog();
    }
    void Start() override;

    NODE(Button, btnNormalLogin, btnAppleLogin);
    NODE(Text, txtLoginButton);
};
