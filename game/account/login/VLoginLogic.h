// Logs the player in. The game starts on the local save at once, and goes online when it is settled which save counts.
#pragma once
#include "engine/scene/Application.h"
#include "game/network/LoginProgress.h"
#include "game/runtime/GrowingPause.h"
#include "game/runtime/VLogicBase.h"

class VGameDialogBase;

class VLoginLogic : public VLogicBase {
public:
    using LoginState = VLoginState;
    void LogInAgain();        // with the token that this phone keeps
    void RenewWithoutCode();  // a session that was refused to a guest, or to who has signed in otherwise than by number

private:
    void registerEvents() override;

    // ---- starting it ----
    ON(GameEvents::StartLogin);
    ON(GameEvents::SetSwitchAccountFlag, e);
    ON(GameEvents::StartLoginAfterSwitchAccount, e) { StartLogin(e.sessionToken); }
    ON(GameEvents::StartLoginAfterSwitchAccountBySMS, e);
    ON(GameEvents::StartLoginAfterSwitchAccountByApple, e);
    ON(GameEvents::StartLoginAfterSwitchAccountByChannel, e);
    ON(GameEvents::LoginEnsureToken, e);
    ON(GameEvents::GetLoginStatus, e);
    void StartLogin(const std::string& sessionToken);
    static Routine OpenShop();
    void Connect(const Action& sendLogin);

    // ---- its reply ----
    ON(GameEvents::AuditInfoReceived, e);
    ON(GameEvents::ServerConfigUpdated, e);
    ON(GameEvents::ServerUserDataGot, e);
    ON(GameEvents::SessionTokenInvalid);
    ON(GameEvents::UserProfileChosen);
    ON(GameEvents::UserDataStableFromServer, e);
    void StayOffline(const char* why);
    void TryToComeOnline(double pause);
    Routine ComeOnline(double pause);
    RoutineHandle _comingOnline;
    GrowingPause _beforeNextLogin;
    Routine ChooseRecord();
    RoutineHandle _choosing;

    // ---- what follows from its stages ----
    void OnStageChanged(LoginStage from, LoginStage to);
    Routine TellOfOtherDevice();
    Routine SignInAgain();
    Routine AskForCode();
    double _maySignInAgainAt = 0;

    // ---- dialogs of the account ----
    ON(GameEvents::ShowPlayerCardDialog);
    ON(GameEvents::ShowMobileLoginDialog);
    ON(GameEvents::ShowMobileLoginDialogOnTop);
    ON(GameEvents::ShowLoginWaySelectDialog);
    ON(GameEvents::ShowLoginSelectDialog);
    ON(GameEvents::ShowMainLoginDialog, e);
    ON(GameEvents::DeviceHasSocialAccountConnected);
    Routine OfferSignIn();
    ON(UserDataProps::Level, e);
    static Ref<VGameDialogBase> PopPlayerCardNotice();

    // ---- can the server be reached? ----
    ON(GameEvents::CheckNetworkAccessibleState, e);
    ON(GameEvents::GetNetworkAccessibleState, e);
    ON(SDKManagerEvents::ChangeNetworkAccessibleState, e);
    ON(GameEvents::StopNetworkAccessibity);
    bool _networkAccessible = true;  // the device lets the game use the network
};
