#include "game/account/channel/VChannelProcess.h"

#include "engine/core/Text.h"
#include "game/account/VChannelInfo.h"
#include "game/account/certification/VCertificationHelper.h"
#include "game/account/channel/VMainChannelAuditLoginFail.h"
#include "game/platform/PayCN.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/VUIManager.h"

using VelSDK::PayCN;

// ---- a login of the channel's own ----

void VChannelForceLoginProcess::Init() {
    _loginListener = PayCN::OnLoginFinished +=
        loose([this](VPayResult code, const std::string&) { OnLoginFinished(code); });  // until UnInit
}

void VChannelForceLoginProcess::RemoveLoginAction() {
    Log::Info("VChannelForceLoginProcess RemoveLoginAction");
    PayCN::OnLoginFinished -= _loginListener;
}

void VChannelForceLoginProcess::OnUserDataStableFromServer(bool) {
    Log::Info("VChannelForceLoginProcess isFirstLogin:{0}", !_hasStartedLogin);
    if (!std::exchange(_hasStartedLogin, true)) StartLogin();
}

void VChannelForceLoginProcess::StartLogin() {
    auto user = VGameRuntime::UserData();
    if (!user || !PayCN::IsSupportFunction(VChannelInfo::Function_Start_Login)) return;
    Log::Info("VChannelForceLoginProcess StartLogin");
    PayCN::CallFunctionMap(VChannelInfo::Function_Start_Login,
                           {{"gameId", user->GetUserId()}, {"gameName", user->GetUserName()}});
}

void VChannelForceLoginProcess::OnLoginFinished(VPayResult code) {
    Log::Info("VChannelForceLoginProcess LogIn >> code:{0} data:{1}", code, "(withheld)");  // it holds a token
    bool insists = VGameRuntime::UserData() && VGameRuntime::AndroidAudit() && Application::hasNetwork;
    if (code == VPayResult::LOGIN_SUCCESS || !insists)
        RemoveLoginAction();
    else if (IsShowLoginFailDialog)
        ShowLoginFailDialog();
    else
        StartLogin();
}

void VChannelForceLoginProcess::ShowLoginFailDialog() {
    auto panel = VUIManager::LoadTemplateToFront("Dialogs/Main_Channel_Audit_Login_Fail");
    if (!panel) return;
    panel->SetParent(VUIManager::Instance()->topUITrans);
    panel->Get<VMainChannelAuditLoginFail>()->Init([](int button) {
        if (button == VMainChannelAuditLoginFail::Retry)
            StartLogin();
        else
            Send<GameEvents::GameQuit>();
    });
}

// ---- a certification of the channel's own ----

void VChannelRealNameProcess::Init() {
    VChannelForceLoginProcess::Init();
    _serviceListener = PayCN::OnGameServiceCallBack +=
        loose([this](VPayResult code, const std::string& text) { OnGameServiceCallBack(code, text); });
}

void VChannelRealNameProcess::UnInit() {
    VChannelForceLoginProcess::UnInit();
    PayCN::OnGameServiceCallBack -= _serviceListener;
}

bool VChannelRealNameProcess::IsUseChannelRealName() const { return !VCertificationHelper::IsCertificationOpen(); }

void VChannelRealNameProcess::OnGameServiceCallBack(VPayResult code, const std::string& text) {
    if (code != VPayResult::GAME_PLAYER_ISADULT) return;
    _isRealName = true;
    GameUtils::Texts answer = GameUtils::JsonStrToDictionary(text);
    if (auto isAdult = answer.Find("playerIsAdult")) _isAdult = Lower(Trim(*isAdult)) == "true";
}
