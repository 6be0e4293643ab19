#include "game/account/login/VLoginLogic.h"

#include "engine/view/CalmFrame.h"
#include "game/account/VAccountManager.h"
#include "game/account/VChannelProcessHelper.h"
#include "game/account/dialogs/VMainPlayerCardDialog.h"
#include "game/account/login/ServerConfig.h"
#include "game/account/login/VMainLoginDialog.h"
#include "game/account/social/IdentityCache.h"
#include "game/account/social/VSocialLogic.h"
#include "game/account/social/VSocialManagerApple.h"
#include "game/account/social/VSocialManagerChannel.h"
#include "game/account/social/VSocialManagerSMS.h"
#include "game/events/Ask.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/shell/maindialog/VRedDotManager.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/ui/ShowMessage.h"
#include "game/ui/VUIManager.h"

LOGIC(VLoginLogic, 70);
TYPE_NAME(VGameDialogBase, "Main_No_Internet_Connect_Dialog");

using namespace GameEvents;

void VLoginLogic::registerEvents() {
    Listen(VGameNetwork::login.Changed, [this](LoginStage from, LoginStage to) { OnStageChanged(from, to); });
    OfferPopDialog(this, VPopEvent::player_card_notice, &PopPlayerCardNotice);
    Listen(Application::paused, [this](bool paused) {
        if (paused) return;
        VPlatformUtils::Instance().StartNetworkAccessibity();
        if (_comingOnline.Running()) TryToComeOnline(0);
    });
}

// ---- starting it ----

void VLoginLogic::On(GameEvents::StartLogin&) {
    Send(AcquireSessionToken::Create(own([this](bool, const std::string& token) { StartLogin(token); })));
}

void VLoginLogic::StartLogin(const std::string& sessionToken) {
    Connect([&] { VGameNetwork::LoginByTokenOrDid(sessionToken); });
    Send<LoadLocalUserData>();
    StartRoutine(OpenShop());
}

Routine VLoginLogic::OpenShop() {
    co_await FrameOfItsOwn();
    Send(IAP_Init::Create(VUserData::Current()->GetUserId()));
}

void VLoginLogic::LogInAgain() {
    auto logIn = [this](bool, const std::string& token) { Connect([&] { VGameNetwork::LoginByTokenOrDid(token); }); };
    Send(AcquireSessionToken::Create(own(logIn)));
}

void VLoginLogic::Connect(const Action& sendLogin) {
    DEBUG_INFO("login", "connecting");
    DEBUG_INFO("server", VGameConfig::MainServer());
    VGameNetwork::login.Note(LoginChange::Begin);
    _choosing.Stop();
    sendLogin();
    VGameNetwork::RequestDyncTables(0, 0);
}

void VLoginLogic::On(StartLoginAfterSwitchAccountBySMS& e) {
    Connect([&] { VGameNetwork::LoginBySMS(e.mobile, e.code); });
}

void VLoginLogic::On(StartLoginAfterSwitchAccountByApple& e) {
    Connect([&] { VGameNetwork::LoginByAppleToken(e.appleToken); });
}

void VLoginLogic::On(StartLoginAfterSwitchAccountByChannel& e) {
    Connect([&] { VGameNetwork::LoginByChannelToken(e.channelUid, e.channelToken); });
}

void VLoginLogic::On(LoginEnsureToken& e) {
    Send(AcquireSessionToken::Create(loose([callback = e.callback](bool acquired, const std::string& token) {
        CredentialType type = acquired ? CredentialType::SessionToken : CredentialType::Device;
        VGameNetwork::EnsureToken(type, VUserData::GetClientId(), token, callback);
    })));
}

// ---- its reply ----

void VLoginLogic::On(AuditInfoReceived& e) {
    VGameRuntime::server.AndroidAudit = e.enable;
    VGameRuntime::server.AndroidAuditVersion = VGameConfig::NativeVersion;
}

void VLoginLogic::On(ServerConfigUpdated& e) { ApplyServerConfig(*e.config); }

void VLoginLogic::On(SessionTokenInvalid&) { VGameNetwork::login.Note(LoginChange::Refuse); }

void VLoginLogic::On(ServerUserDataGot& e) {
    if (!e.isSuccess) return StayOffline("failed");
    Log::Info("LoginProcedure >> ServerUserDataGot, state: {0}", VGameNetwork::login.Stage());
    if (!VAccountManager::Instance()->ParseServerFile(*e.jsonFile)) return StayOffline("invalid file");
    _choosing = StartRoutine(ChooseRecord());
}

void VLoginLogic::StayOffline(const char* why) {
    const bool wasSwitching = VGameNetwork::login.Stage() == LoginStage::Switching;
    VGameNetwork::login.Note(LoginChange::Fail);
    if (wasSwitching) VGameRuntime::GetLogic<VSocialLogic>()->EndFailedSwitch();
    DEBUG_INFO("login", why);
    Send(UserDataStableFromServer::Create(false));
    Send<ResourceUseDefaultOtaConfig>();
    TryToComeOnline(_beforeNextLogin.Next());
}

// A phone keeps a game for days: who has started it without a network is online as soon as he is at home with one.
void VLoginLogic::TryToComeOnline(double pause) {
    _comingOnline.Stop();
    _comingOnline = StartRoutine(ComeOnline(pause));
}

Routine VLoginLogic::ComeOnline(double pause) {
    auto isOffline = [] { return VGameNetwork::login.Stage() == LoginStage::Offline; };
    co_await RealSeconds(pause);
    co_await Until([isOffline] { return !isOffline() || (Application::hasNetwork && IsHomeCalm()); });
    if (isOffline()) LogInAgain();
}

// Another record, and the question which one, would tear the player out of a level.
Routine VLoginLogic::ChooseRecord() {
    co_await FrameOfItsOwn();  // the server's record was read in this one
    auto accounts = VAccountManager::Instance();
    const bool keepsItsOwn = accounts->Compare() == VRecordMergeResult::UseLocal;
    while (!keepsItsOwn && Ask<IsInGame>()) co_await NextFrame();
    accounts->DiffLocalRemoteData();
}

void VLoginLogic::On(UserProfileChosen&) {
    auto user = VUserData::Current();
    user->SetUserId(VGameNetwork::uid());
    VGameRuntime::SetLoggedIn(true);
    VGameNetwork::login.Note(LoginChange::Finish);
    auto accounts = VAccountManager::Instance();
    if (accounts->LastTimeLoginABTestOverride() && accounts->LastTimeLoginABTestGroupId() >= 0) {
        user->abTestGroup = accounts->LastTimeLoginABTestGroupId();
        VGameRuntime::SetCurrentABTestGroup(accounts->LastTimeLoginABTestGroupId());
    }
    DEBUG_INFO("login", "success");
    DEBUG_INFO("user id", VGameNetwork::uid());
    Send(IAP_SetUserId::Create(VGameNetwork::uid()));
    _beforeNextLogin = {};
    Send<LoginFinished>();
    VSocialManagerSMS::Instance()->EndBinding();
    Send(UserDataStableFromServer::Create(true));
}

void VLoginLogic::On(UserDataStableFromServer& e) { VChannelProcessHelper::OnUserDataStableFromServer(e.success); }

// ---- what follows from its stages ----

void VLoginLogic::On(SetSwitchAccountFlag& e) {
    if (e.val) VGameNetwork::login.Note(LoginChange::Switch);
}

void VLoginLogic::On(GetLoginStatus& e) {
    switch (VGameNetwork::login.Stage()) {
        case LoginStage::Offline:
        case LoginStage::Refused: return e.callback(LoginState::NOT_LOGIN);
        case LoginStage::Online:
        case LoginStage::Overtaken: return e.callback(LoginState::LOGIN_SUCCESS);
        default: e.callback(LoginState::CONNECTING);
    }
}

void VLoginLogic::OnStageChanged(LoginStage from, LoginStage to) {
    using enum LoginStage;
    const bool hasSwitched = from == Switching && (to == Online || to == Choosing);
    // Whichever kind of sign-in it was: the dialogs of all close at this one, and a first binding is rewarded.
    if (hasSwitched) Send(SocialConfirmLogInSMS::Create(true, "from_replacing", ServerErrCode::OK));
    if (to == Overtaken) StartRoutine(TellOfOtherDevice());
    if (from != Renewing && to == Refused) StartRoutine(SignInAgain());
}

// He is told until he has read it: a level or a home that comes just then closes all dialogs.
Routine VLoginLogic::TellOfOtherDevice() {
    for (co_await NextFrame(); VGameNetwork::login.Stage() == LoginStage::Overtaken; co_await Seconds(0.5))
        if (!Ask<IsInGame>() && !VUIManager::FindDialogByName("Common_Message_text_Dialog")) Send<ShowUserConflict>();
}

// He is asked until he has read it: a home that is still being entered closes all dialogs.
Routine VLoginLogic::AskForCode() {
    auto isRead = Shared<bool>::Make(false);
    auto read = loose([isRead](int) {
        *isRead = true;
        Send<ShowMobileLoginDialog>();
    });
    for (; VGameNetwork::login.IsRefused() && !*isRead; co_await NextFrame())
        if (IsHomeCalm())
            ShowMessage("TID_UI_SESSION_ENDED", {.button = "TID_CODE_MOBILE_LOGIN", .pressed = read})->DisableBackKey();
}

// Who has bound a number is asked for its code. Of all others this device has the proof: a server that takes that and
// still refuses the session is left in peace for a while.
Routine VLoginLogic::SignInAgain() {
    co_await NextFrame();  // the reply that refused the session ends first
    if (!IdentityCache::Load().mobile.empty()) {
        co_await AskForCode();
        co_return;
    }
    co_await Until([this] { return Clock::realTime >= _maySignInAgainAt; });
    if (VGameNetwork::login.IsRefused()) RenewWithoutCode();
}

void VLoginLogic::RenewWithoutCode() {
    constexpr double pause = 60;
    _maySignInAgainAt = Clock::realTime + pause;
    const VSocial::UserInfo known = IdentityCache::Load();
    if (!known.channelToken.empty()) {
        Send(StartLoginAfterSwitchAccountByChannel::Create(known.channelUid, known.channelToken));
    } else if (!known.appleToken.empty()) {
        Send(StartLoginAfterSwitchAccountByApple::Create(known.appleToken));
    } else {
        Connect([] { VGameNetwork::LoginByTokenOrDid(""); });
    }
}

// ---- dialogs of the account ----

static Ref<VGameDialogBase> openOnce(const char* name, bool isTop = false) {
    return VUIManager::PushDialogIfNotExist<VGameDialogBase>(name, {.isTop = isTop});
}

// When he cannot, it tells him why.
static bool canSignInOrTell() {
    const bool isKnown = VGameRuntime::server.AreKnown || VGameNetwork::login.IsRefused();
    if (!Application::hasNetwork)
        Send(PromptShowTip::Create("TID_UI_MOBILE_CHECK_OFFLINE_TIPS"));
    else if (!isKnown)
        Send(PromptShowTip::Create("TID_UI_OFFLINE_LOGIN_ERROR"));
    return Application::hasNetwork && isKnown;
}

void VLoginLogic::On(ShowPlayerCardDialog&) {
    if (VSocialManagerApple::IsSupport())
        openOnce("Main_Player_Card_2_Ios_Dialog");
    else if (VSocialManagerChannel::IsSupport())
        openOnce("Main_Player_Card_Android_2_Dialog");
    else if (auto card = VUIManager::PushDialogIfNotExist<VMainPlayerCardDialog>("Main_Player_Card_Dialog"))
        card->Init();
}

void VLoginLogic::On(ShowMobileLoginDialog&) {
    if (canSignInOrTell()) openOnce("Main_Mobile_Code_Get_Dialog");
}

void VLoginLogic::On(ShowMobileLoginDialogOnTop&) {
    if (canSignInOrTell()) VUIManager::PushDialog<VGameDialogBase>("Main_Mobile_Code_Get_Dialog", {.isTop = true});
}

void VLoginLogic::On(ShowLoginWaySelectDialog&) {
    if (canSignInOrTell()) openOnce("Main_Mobile_Apple_Login_Dialog", true);
}

void VLoginLogic::On(ShowLoginSelectDialog&) { openOnce("Main_Login_Select_Dialog", true); }

void VLoginLogic::On(ShowMainLoginDialog& e) {
    VUIManager::PushDialog<VMainLoginDialog>(VMainLoginDialog::TemplateOfTheDay(), {.isTop = true})->Init(e.OpenScene);
}

void VLoginLogic::On(DeviceHasSocialAccountConnected&) { StartRoutine(OfferSignIn()); }

// Only after the login is it known whether the game may offer a sign-in of its own.
Routine VLoginLogic::OfferSignIn() {
    co_await Until([] { return VGameRuntime::HasLoggedIn(); });
    if (!VChannelProcessHelper::IsHideMobileLogin()) Send<ShowLoginSelectDialog>();
}

void VLoginLogic::On(UserDataProps::Level& e) {
    if (e.level >= VGameRuntime::GameConfig()->PlayerCardRed && !VSocialManagerSMS::IsLoggedIn() &&
        Preferences.GetInt(VRedDotManager::KeyNotifyAccount) == 0)
        VMenuButtonManager::Instance().SetNotify(VMenuButtonId::PLAYER_CARD, true);
}

// Who has played since before there were accounts is told of them once.
Ref<VGameDialogBase> VLoginLogic::PopPlayerCardNotice() {
    constexpr int lastVersionWithoutAccounts = 22;
    constexpr const char* shownKey = "pop_dialog_player_card_notice";
    auto user = VUserData::Current();
    if (user->dataCreateVersion() > lastVersionWithoutAccounts || VSocialManagerSMS::IsLoggedIn() ||
        user->HasBoundSocial || Preferences.GetInt(shownKey) != 0 || VChannelProcessHelper::IsHideMobileLogin())
        return nullptr;
    Preferences.SetInt(shownKey, 1);
    return openOnce("Main_Player_Card_Notice_Dialog");
}

// ---- can the server be reached? ----

void VLoginLogic::On(CheckNetworkAccessibleState& e) {
    constexpr const char* askForAccess = "Main_Request_Dialog";
    Log::Info("CheckNetworkAccessibleState _networkAccessible:{0}", _networkAccessible);
    if (!VGameRuntime::IsOffline()) return e.result(true);
    if (_networkAccessible) {
        VUIManager::PushDialog<VGameDialogBase>("Main_No_Internet_Connect_Dialog");
    } else if (!VUIManager::FindDialogByName(askForAccess)) {
        Send<CloseTip>();
        VUIManager::PushDialog<VGameDialogBase>(askForAccess);
    }
    e.result(false);
}

void VLoginLogic::On(GetNetworkAccessibleState& e) { e.result(_networkAccessible || !VGameRuntime::IsOffline()); }

void VLoginLogic::On(SDKManagerEvents::ChangeNetworkAccessibleState& e) {
    Send<StopNetworkAccessibity>();
    _networkAccessible = e.state == SDKManagerEvents::VelNetworkAccessibleState::VYNetworkAccessible;
}

void VLoginLogic::On(StopNetworkAccessibity&) { VPlatformUtils::Instance().StopNetworkAccessibity(); }
