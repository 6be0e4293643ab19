// The player's account where there are two ways to sign in: his id, what is bound, and the log-out.
#pragma once
#include "game/account/UserInfo.h"
#include "game/account/dialogs/LogOutQuestion.h"
#include "game/ui/VGameDialogBase.h"

class VMainPlayerCard2Dialog : public VGameDialogBase {
    CLICK(OnClickCopyPlayerId);
    CLICK(OnClickMobileConnect);
    CLICK(OnClickAppleConnect);
    CLICK(OnClickOppoConnect);
    CLICK(OnClickLogout) { AskToLogOut(this); }
    ON(GameEvents::SocialConfirmLogInAppleSignIn, e);

    struct SignIns {
        bool any, mobile, apple, channel;
    };
    void Start() override;
    void Init();
    void ShowWays(const SignIns& signIns);
    void ShowAccounts(const SignIns& signIns);
    void ShowTip(const SignIns& signIns);

    NODE(Text, txtPlayerId, txtLoginRewardNum);
    NODE(SceneObject, goLoginRewardRoot, goSocialConnectText, goSocialDisconnectText);
    NODE(SceneObject, imgAppleConnect, imgAppleDisconnect, imgOppoConnect, imgOppoDisconnect);
    OPTIONAL_NODE(Text, txtPlayerMobileNum, txtPlayerAppleId, txtPlayerChannelName, loginTipText);
    OPTIONAL_NODE(SceneObject, goMobileConnectStatus, imgMobileConnect, imgMobileDisconnect);
    OPTIONAL_NODE(SceneObject, goMobileConnectText, goMobileDisconnectText);
    OPTIONAL_NODE(SceneObject, btnMobileConnect, btnAppleConnect, btnOppoConnect);
    OPTIONAL_NODE(SceneObject, btnMobileConnected, btnAppleConnected, btnOppoConnected);
    OPTIONAL_NODE(Button, btnCopyPlayerId, btnLogout);
    VSocial::UserInfo _userInfo;
};
