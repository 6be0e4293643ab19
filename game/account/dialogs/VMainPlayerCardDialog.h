// The player's account where a mobile number is the only way to sign in.
#pragma once
#include "game/account/dialogs/LogOutQuestion.h"
#include "game/ui/VGameDialogBase.h"

class VMainPlayerCardDialog : public VGameDialogBase {
public:
    void Init();
    CLICK(OnClickMobileLogin);
    CLICK(OnClickLogout) { AskToLogOut(this); }

private:
    ON(GameEvents::SocialConfirmLogInSMS, e) {
        if (e.confirmUse) CloseDialog();
    }
    NODE(Text, txtPlayerPhone, txtLoginRewardNum, txtButtonText);
    NODE(SceneObject, goLoginRewardRoot, goLoginTitleRoot, btnLogout);
};
