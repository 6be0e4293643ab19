// Three kinds of sign-in, and the one procedure that binds them.
#include "game/account/VAccountManager.h"
#include "game/account/choice/ChooseDataStat.h"
#include "game/account/choice/VMainDataConfirmDialog.h"
#include "game/account/login/VLoginLogic.h"
#include "game/account/social/IdentityCache.h"
#include "game/account/social/VSocialLogic.h"
#include "game/account/social/VSocialManagerApple.h"
#include "game/account/social/VSocialManagerChannel.h"
#include "game/account/social/VSocialManagerSMS.h"
#include "game/events/Ask.h"
#include "game/network/OpenSession.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserDataLogic.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/ui/ShowMessage.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

using namespace GameEvents;
using VSocial::ActionResult;

// One attempt to bind: all in which the kinds differ.
struct SignIn {
    Ref<VSocialManagerBase> manager;
    List<Ref<VSocialManagerBase>> othersLeftBySwitch;  // no phone has both Apple's and a channel's
    std::string shownAs;                               // in the question whether to switch
    const char* question = "TID_CODE_ACCOUNT_CONFIRM_DESC";
    std::optional<ServerErrCode> wrongCredential;
    ServerErrCode alreadyBound;
    Function<void(VGameNetwork::Answer)> request;
    Function<void(const std::string& sessionToken)> apply;
    Function<void(ServerErrCode)> confirm;
    Action logInWithIt, cancel;
};

// The account to which a sign-in leads. Its id is known from a login; a refused binding tells it only within the save.
struct AccountOfSignIn {
    std::string id, sessionToken;
    JsonValue file;
};

static bool hasSave(const AccountOfSignIn& account) {
    return VUserData::IsCompleteJson(ChildOf(*account.file, "data"));
}

// Empty when the login was refused.
static AccountOfSignIn accountIn(const Json& loginReply) {
    const std::string id = TextOf(ChildOf(loginReply, "account"), "id");
    if (Requests::CodeOf(loginReply) != ServerErrCode::OK || id.empty()) return {};
    return {id, TextOf(loginReply, "session_token"), ChildOf(loginReply, "file")};
}

static SignIn signInBySMS(const std::string& fromWhere, const std::string& mobile, const std::string& code) {
    return {
        .manager = VSocialManagerSMS::Instance(),
        .othersLeftBySwitch = {VSocialManagerApple::Instance(), VSocialManagerChannel::Instance()},
        .shownAs = mobile,
        .wrongCredential = ServerErrCode::CodeAuthVerifyFailed,
        .alreadyBound = ServerErrCode::CodeAuthAlreadyBind,
        .request = [=](auto answer) { VGameNetwork::BindSocialUserSMS(VGameNetwork::DataID, mobile, code, answer); },
        .apply = [=](auto& token) { Send(ApplySocialInfoSMS::Create(mobile, token)); },
        .confirm = [=](auto end) { Send(SocialConfirmLogInSMS::Create(end == ServerErrCode::OK, fromWhere, end)); },
        .logInWithIt = [=] { Send(StartLoginAfterSwitchAccountBySMS::Create(mobile, code)); },
        .cancel = [] { Send<SocialLogoutSMS>(); }};
}

void VSocialLogic::DoBindSMS(const std::string& fromWhere, const std::string& mobile, const std::string& code) {
    Bind(signInBySMS(fromWhere, mobile, code));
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
    if (VGameNetwork::login.IsRefused() && socialInfo.mobile.empty())
        StartRoutine(BindInNewSession(e.mobile, e.code));
    else if (VGameNetwork::login.IsRefused())
        RenewSession(e.mobile, e.code);
    else if (beginBinding(*VSocialManagerSMS::Instance(), notConnected))
        DoBindSMS(SLOT_OF_BINDING, e.mobile, e.code);
}

Routine VSocialLogic::BindInNewSession(std::string mobile, std::string code) {
    const Hold waiting = VMainWaitingDialog::Wait();
    VGameRuntime::GetLogic<VLoginLogic>()->RenewWithoutCode();
    while (VGameNetwork::login.Stage() == LoginStage::Renewing) co_await NextFrame();
    waiting.End();
    if (beginBinding(*VSocialManagerSMS::Instance(), notConnected)) DoBindSMS(SLOT_OF_BINDING, mobile, code);
}

// His game goes on when the number leads to its account, or is the one by which the server knew him and has no save: it
// has lost the account then. Any other number is somebody else's, or a new one of his: he is asked, as in each sign-in.
bool VSocialLogic::IsStillHis(const std::string& mobile, const AccountOfSignIn& account) const {
    return account.id == VUserData::Current()->GetUserId() || (mobile == socialInfo.mobile && !hasSave(account));
}

void VSocialLogic::RenewSession(const std::string& mobile, const std::string& code) {
    auto answered = [this, mobile, code, waiting = VMainWaitingDialog::Wait()](bool ok, const std::string& text) {
        waiting.End();
        const AccountOfSignIn account = accountIn(ParseJson(ok ? text : ""));
        SignIn signIn = signInBySMS(SLOT_OF_BINDING, mobile, code);
        signIn.cancel = [] {};  // he stays who he was
        if (!hasSave(account)) signIn.question = "TID_UI_NEW_ACCOUNT_CONFIRM_DESC";
        if (account.sessionToken.empty())
            failSignIn(*signIn.manager, "TID_UI_LOGIN_IN_UNKNOW_WRONG");
        else if (IsStillHis(mobile, account))
            GoOnWith(signIn, account.sessionToken);
        else
            OfferSwitch(signIn, account);
    };
    OpenSessionBySMS(mobile, code, own(answered));
}

void VSocialLogic::GoOnWith(const SignIn& signIn, const std::string& sessionToken) {
    VGameNetwork::login.Note(LoginChange::Leave);  // the session that was refused
    socialInfoToConfirm = socialInfo;
    signIn.apply(sessionToken);
    signIn.confirm(ServerErrCode::OK);
    VGameRuntime::GetLogic<VLoginLogic>()->LogInAgain();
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
    DoBindAppleSignIn(SLOT_OF_BINDING, uid, token);
}

void VSocialLogic::On(SocialManualBindChannel&) {
    auto channel = VSocialManagerChannel::Instance();
    if (!beginBinding(*channel, "TID_UI_CHANNEL_SIGN_IN_OFFLINE")) return;
    auto signedIn = [this, channel](ActionResult, const Dict<std::string, std::string>& told) {
        std::string uid = told.Get("channelUserId"), token = told.Get("channelToken");
        if (uid.empty() || token.empty()) return failSignIn(*channel, "TID_UI_OPPO_SIGN_IN_UNKNOW_ERROR");
        DoBindAndroidChannel(SLOT_OF_BINDING, uid, token);
    };
    channel->LogIn(own(signedIn));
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

// Any other code ends it without a word, and the binding still counts as under way: he may try again.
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
        const Json& file = ChildOf(reply, "file");
        OfferSwitch(signIn, {"", file.is_object() ? TextOf(reply, "original_session_token") : "", file});
    }
}

void VSocialLogic::OfferSwitch(const SignIn& signIn, const AccountOfSignIn& account) {
    using Report = BiEvents::VGB_ChooseData;
    auto accounts = VAccountManager::Instance();
    if (!accounts->ParseServerFile(*account.file)) {
        ShowMessage("TID_CODE_OFFLINE_WARNING_TEXT");
        signIn.cancel();
        signIn.manager->EndBinding();
        return;
    }
    ChooseDataStat stat{*accounts->userDataServer(), *VUserData::Current(), Report::BI_CHOOSE_DATA_SLOT_SWITCHACCOUNT,
                        Report::BI_CHOOSE_DATA_SERVER};
    auto confirmed = own([this, signIn, stat, account](bool) {
        Send(stat.CreateBIEvent());
        VAccountManager::Instance()->ParseServerFile(*account.file);  // a login may have brought his own meanwhile
        SwitchAccount(signIn, account);
    });
    auto cancelled = loose([signIn] {
        signIn.cancel();
        signIn.manager->EndBinding();
    });
    auto dialog = VUIManager::PushDialog<VMainDataConfirmDialog>(VMainDataConfirmDialog::TemplateName);
    dialog->Init(*accounts->userDataServer(), false, confirmed, cancelled);
    dialog->ShowLocal(*VUserData::Current());
    VLocalizeLabel::SetText(dialog->txtContent, signIn.question, signIn.shownAs);
}

// The token is on the disk before the save that belongs to it: with the save alone, the next start would log in by
// device and hand it to the guest's account. Whose token it is stands there before: the next start looks for his save.
void VSocialLogic::SwitchAccount(const SignIn& signIn, const AccountOfSignIn& account) {
    const std::string& sessionToken = account.sessionToken;
    _beforeSwitch = {socialInfo, VUserData::Current()->GetUserId(), OwnerOfRecord()};
    LeaveAccount(_beforeSwitch.ownerOfRecord);
    for (auto& other : signIn.othersLeftBySwitch) other->LogOut();
    VUserData& theirs = *VAccountManager::Instance()->userDataServer();
    if (theirs.GetUserId().empty()) theirs.SetUserId(account.id);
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

// With a token it is tried again. Without one it cannot be, as a code counts once: he is who he was before.
void VSocialLogic::EndFailedSwitch() {
    if (!socialInfo.sessionToken.empty()) return;
    OwnPreferences::GiveTo(_beforeSwitch.player);  // before token and save, as in SwitchAccount
    socialInfoToConfirm = _beforeSwitch.identity;
    ApplyUserInfo();
    socialInfoToConfirm.reset();
    VUserDataLogic::TakeUpRecord(_beforeSwitch.ownerOfRecord, *Own<VUserData>::Make());
    failSignIn(*VSocialManagerSMS::Instance(), "TID_UI_LOGIN_IN_UNKNOW_WRONG");
}
