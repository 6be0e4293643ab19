// Three kinds of sign-in, and the one procedure that binds them.
#include "game/account/VAccountManager.h"
#include "game/account/choice/ChooseDataStat.h"
#include "game/account/choice/VMainDataConfirmDialog.h"
#include "game/account/social/IdentityCache.h"
#include "game/account/social/VSocialLogic.h"
#include "game/account/social/VSocialManagerApple.h"
#include "game/account/social/VSocialManagerChannel.h"
#include "game/account/social/VSocialManagerSMS.h"
#include "game/events/Ask.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/ShowMessage.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

using namespace GameEvents;
using VSocial::ActionResult;

static constexpr const char* fromNowhere = "none";

// One attempt to bind: all in which the kinds differ.
struct SignIn {
    Ref<VSocialManagerBase> manager;
    List<Ref<VSocialManagerBase>> othersLeftBySwitch;
    std::string shownAs;  // in the question whether to switch
    std::optional<ServerErrCode> wrongCredential;
    ServerErrCode alreadyBound;
    Function<void(VGameNetwork::Answer)> request;
    Function<void(const std::string& sessionToken)> apply;
    Function<void(ServerErrCode)> confirm;
    Action logInWithIt, cancel;
};

void VSocialLogic::DoBindSMS(const std::string& fromWhere, const std::string& mobile, const std::string& code) {
    Bind({.manager = VSocialManagerSMS::Instance(),
          .othersLeftBySwitch = {VSocialManagerApple::Instance(), VSocialManagerChannel::Instance()},
          .shownAs = mobile,
          .wrongCredential = ServerErrCode::CodeAuthVerifyFailed,
          .alreadyBound = ServerErrCode::CodeAuthAlreadyBind,
          .request = [=](auto answer) { VGameNetwork::BindSocialUserSMS(VGameNetwork::DataID, mobile, code, answer); },
          .apply = [=](auto& token) { Send(ApplySocialInfoSMS::Create(mobile, token)); },
          .confirm = [=](auto end) { Send(SocialConfirmLogInSMS::Create(end == ServerErrCode::OK, fromWhere, end)); },
          .logInWithIt = [=] { Send(StartLoginAfterSwitchAccountBySMS::Create(mobile, code)); },
          .cancel = [] { Send<SocialLogoutSMS>(); }});
}

void VSocialLogic::DoBindAppleSignIn(const std::string& fromWhere, const std::string& uid, const std::string& proof) {
    Bind(
        {.manager = VSocialManagerApple::Instance(),
         .othersLeftBySwitch = {VSocialManagerSMS::Instance()},
         .shownAs = GameUtils::Localization("TID_CODE_TARGET_APPLE_ID"),
         .wrongCredential = std::nullopt,
         .alreadyBound = ServerErrCode::AppleSignInAlreadyBind,
         .request = [=](auto answer) { VGameNetwork::BindSocialUserAppleSignIn(VGameNetwork::DataID, proof, answer); },
         .apply = [=](auto& token) { Send(ApplySocialInfoAppleSignIn::Create(uid, proof, token)); },
         .confirm = [=](auto end) { Send(SocialConfirmLogInAppleSignIn::Create(end == ServerErrCode::OK, fromWhere)); },
         .logInWithIt = [=] { Send(StartLoginAfterSwitchAccountByApple::Create(proof)); },
         .cancel = [] { Send<SocialLogoutApple>(); }});
}

void VSocialLogic::DoBindAndroidChannel(const std::string& fromWhere, const std::string& uid,
                                        const std::string& proof) {
    Bind(
        {.manager = VSocialManagerChannel::Instance(),
         .othersLeftBySwitch = {VSocialManagerSMS::Instance()},
         .shownAs = GameUtils::Localization("TID_CODE_TARGET_OPPO_ID"),
         .wrongCredential = std::nullopt,
         .alreadyBound = ServerErrCode::OppoAlreadyBind,
         .request =
             [=](auto answer) { VGameNetwork::BindSocialUserAndroidChannel(VGameNetwork::DataID, uid, proof, answer); },
         .apply = [=](auto& token) { Send(ApplySocialInfoChannel::Create(uid, proof, token)); },
         .confirm =
             [=](auto end) { Send(SocialConfirmLogInAndroidChannel::Create(end == ServerErrCode::OK, fromWhere)); },
         .logInWithIt = [=] { Send(StartLoginAfterSwitchAccountByChannel::Create(uid, proof)); },
         .cancel = [] { Send<SocialLogoutChannel>(); }});
}

// ---- what the player asks for ----

static bool hasSession() { return Ask<GetLoginStatus, VLoginState>() == VLoginState::LOGIN_SUCCESS; }

// False, after the tip, when there is no account to bind to.
static bool beginBinding(VSocialManagerBase& manager, const char* offlineTip) {
    if (hasSession()) {
        manager.BeginBinding();
        return true;
    }
    manager.EndBinding();
    GameUtils::Prompt(offlineTip);
    return false;
}

static void failSignIn(VSocialManagerBase& manager, const char* message) {
    ShowMessage(message, {.isTop = true});
    manager.EndBinding();
}

// After a log-out the guest's login may still be on its way, or the server away.
static constexpr const char* notConnected = "TID_UI_OFFLINE_LOGIN_ERROR";

void VSocialLogic::On(SocialManualRequestCodeSMS& e) {
    if (!hasSession() && !VGameNetwork::login.IsRefused()) return GameUtils::Prompt(notConnected);
    auto waiting = VMainWaitingDialog::Wait();
    auto answered = [callback = e.callback, waiting](ActionResult result) {
        waiting.End();
        callback(result == ActionResult::Success);
    };
    VSocialManagerSMS::Instance()->RequestVerifyCode(e.mobile, loose(answered));
}

void VSocialLogic::On(SocialManualVerifyCodeSMS& e) {
    if (VGameNetwork::login.IsRefused()) {
        StartRoutine(RenewSession(e.mobile, e.code));
        return;
    }
    if (beginBinding(*VSocialManagerSMS::Instance(), notConnected)) DoBindSMS(fromNowhere, e.mobile, e.code);
}

Routine VSocialLogic::RenewSession(std::string mobile, std::string code) {
    const LoginProgress& login = VGameNetwork::login;
    const Hold waiting = VMainWaitingDialog::Wait();
    Send(StartLoginAfterSwitchAccountBySMS::Create(mobile, code));
    while (login.Stage() == LoginStage::Renewing) co_await NextFrame();
    waiting.End();
    if (login.IsRefused()) {
        ShowMessage("TID_UI_LOGIN_IN_UNKNOW_WRONG", {.isTop = true});
        co_return;
    }
    socialInfoToConfirm = socialInfo;  // he may have typed another number of his
    Send(ApplySocialInfoSMS::Create(mobile, Secrets.GetString(IdentityCache::SessionToken)));
    Send(SocialConfirmLogInSMS::Create(true, fromNowhere, ServerErrCode::OK));
}

void VSocialLogic::On(SocialManualBindAppleSignIn&) {
    const auto version = GameUtils::MajorSystemVersion();
    if (version && static_cast<float>(*version) < APPLE_SIGN_SUPPORT_MIN_IOS_VERSION)
        return GameUtils::Prompt("TID_UI_TIME_OUT_TRANS_LOGIN_TIPS");
    auto apple = VSocialManagerApple::Instance();
    if (!beginBinding(*apple, "TID_UI_APPLE_SIGN_IN_OFFLINE")) return;
    apple->LogIn(own([this](ActionResult, const JsonValue& data) { OnAppleSignIn(*data); }));
}

// Only the first sign-in is sure to bring a token.
void VSocialLogic::OnAppleSignIn(const Json& data) {
    std::string uid = TextOf(data, "userIdentifier"), token = TextOf(data, "identityToken");
    if (token.empty() && VSocialManagerApple::IsLoggedIn())
        token = TextOf(*VSocialManagerApple::GetLoginData(), "identityToken");
    if (token.empty()) token = Secrets.GetString(IdentityCache::CachedAppleToken);
    if (uid.empty() || token.empty())
        return failSignIn(*VSocialManagerApple::Instance(), "TID_UI_APPLE_SIGN_IN_UNKNOW_ERROR");
    Secrets.SetString(IdentityCache::CachedAppleToken, token);
    IdentityCache::Flush();
    DoBindAppleSignIn(fromNowhere, uid, token);
}

void VSocialLogic::On(SocialManualBindChannel&) {
    auto channel = VSocialManagerChannel::Instance();
    if (!beginBinding(*channel, "TID_UI_CHANNEL_SIGN_IN_OFFLINE")) return;
    auto signedIn = [self = Ref<VSocialLogic>(this), channel](ActionResult,
                                                              const Dict<std::string, std::string>& told) {
        std::string uid = told.Get("channelUserId"), token = told.Get("channelToken");
        if (uid.empty() || token.empty()) return failSignIn(*channel, "TID_UI_OPPO_SIGN_IN_UNKNOW_ERROR");
        self->DoBindAndroidChannel(fromNowhere, uid, token);
    };
    channel->LogIn(loose(signedIn));
}

// ---- the procedure ----

void VSocialLogic::Bind(const SignIn& signIn) {
    socialInfoToConfirm = socialInfo;
    signIn.manager->BeginBinding();
    signIn.request(own([this, signIn, waiting = VMainWaitingDialog::Wait()](bool ok, const std::string& text) {
        waiting.End();
        OnBindReply(signIn, ok, ParseJson(text));
    }));
}

void VSocialLogic::OnBindReply(const SignIn& signIn, bool ok, const Json& reply) {
    ServerErrCode code = ok ? Requests::CodeOf(reply) : ServerErrCode::None;
    Log::Info("LoginProcedure >> bind result: {0}", code);
    if (code == ServerErrCode::OK) {
        signIn.apply(Secrets.GetString(IdentityCache::SessionToken));
        signIn.confirm(code);
        signIn.manager->EndBinding();
    } else if (code == ServerErrCode::None || code == signIn.wrongCredential) {
        signIn.manager->EndBinding();
        signIn.confirm(code == ServerErrCode::None ? ServerErrCode::GeneralError : code);
    } else if (code == signIn.alreadyBound) {
        OfferSwitch(signIn, reply);
    }
}

void VSocialLogic::OfferSwitch(const SignIn& signIn, const Json& reply) {
    using Report = BiEvents::VGB_ChooseData;
    auto accounts = VAccountManager::Instance();
    const Json& file = ChildOf(reply, "file");
    if (!accounts->ParseServerFile(file)) {
        ShowMessage("TID_CODE_OFFLINE_WARNING_TEXT");
        signIn.manager->LogOut();
        signIn.manager->EndBinding();
        return;
    }
    std::string sessionToken = file.is_object() ? TextOf(reply, "original_session_token") : "";
    ChooseDataStat stat{*accounts->userDataServer(), *VUserData::Current(), Report::BI_CHOOSE_DATA_SLOT_SWITCHACCOUNT,
                        Report::BI_CHOOSE_DATA_SERVER};
    auto confirmed = own([this, signIn, stat, sessionToken, save = JsonValue(file)](bool) {
        Send(stat.CreateBIEvent());
        VAccountManager::Instance()->ParseServerFile(*save);  // a login may have brought his own meanwhile
        SwitchAccount(signIn, sessionToken);
    });
    auto cancelled = loose([signIn] {
        signIn.cancel();
        signIn.manager->EndBinding();
    });
    auto dialog = VUIManager::PushDialog<VMainDataConfirmDialog>(VMainDataConfirmDialog::TemplateName);
    dialog->Init(*accounts->userDataServer(), false, confirmed, cancelled);
    dialog->ShowAlso(*VUserData::Current());
    VLocalizeLabel::SetText(dialog->txtContent, "TID_CODE_ACCOUNT_CONFIRM_DESC", signIn.shownAs);
}

// The token is on the disk before the save that belongs to it: with the save alone, the next start would log in by
// device and hand it to the guest's account. Whose token it is stands there before: the next start looks for his save.
void VSocialLogic::SwitchAccount(const SignIn& signIn, const std::string& sessionToken) {
    LeaveAccount(OwnerOfRecord());
    for (auto& other : signIn.othersLeftBySwitch) other->LogOut();
    const VUserData& theirs = *VAccountManager::Instance()->userDataServer();
    OwnPreferences::GiveTo(theirs.GetUserId());
    signIn.apply(sessionToken);
    if (sessionToken.empty())
        VUserDataLogic::ReplaceRecord(*Own<VUserData>::Make());
    else
        VUserDataLogic::TakeUpRecord(theirs.GetUserId(), theirs);
    Send(SetSwitchAccountFlag::Create(true));
    if (sessionToken.empty())
        signIn.logInWithIt();
    else
        Send(StartLoginAfterSwitchAccount::Create(true, sessionToken));
}
