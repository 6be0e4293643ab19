// The login on the wire: its request, and what its reply tells the game.
#include "engine/core/Text.h"
#include "game/account/VAccountManager.h"
#include "game/account/VChannelInfo.h"
#include "game/account/VPrivilegeManager.h"
#include "game/account/social/IdentityCache.h"
#include "game/network/OpenSession.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shell/start/VVersionLogic.h"

using namespace Credentials;

static constexpr const char* loginPath = "/v2/login/login";

// ---- the request ----

void VGameNetwork::LoginByTokenOrDid(const std::string& sToken) {
    LoginImp(CreateCredential(sToken.empty() ? CredentialType::Device : CredentialType::SessionToken, sToken), sToken);
}

void VGameNetwork::LoginBySMS(const std::string& mobile, const std::string& verifyCode) {
    LoginImp(CreateCredentialForSMSLogin(mobile, verifyCode), "");
}

void VGameNetwork::LoginByAppleToken(const std::string& appleToken) {
    LoginImp(CreateCredentialForAppleSignInLogin(appleToken), "");
}

void VGameNetwork::LoginByChannelToken(const std::string& channelUid, const std::string& channelToken) {
    LoginImp(CreateCredentialForAndroidChannelLogin(channelUid, channelToken), "");
}

static std::string loginBody(const Json& credential) {
    Json audit{{"enable", true},
               {"channel", Lower(VChannelInfo::GetChannelName())},
               {"version", std::to_string(VGameConfig::NativeVersion)}};
    return PrintJson({{"projectId", VGameNetwork::ProjectId},
                      {"credential", credential},
                      {"file_data_id", VGameNetwork::DataID},
                      {"audit", audit},
                      {"check_version_update", VJson::VersionUpdateRequest().WriteJson()}});
}

static void announceFailure() { Send(GameEvents::ServerUserDataGot::Create(false, {})); }

void VGameNetwork::LoginImp(const Json& credential, const std::string& sToken) {
    bool isFirstLogin = std::exchange(_firstLoginInThisSession, false);
    _beginLoginTime = Clock::Local();
    _retryTimes = 0;
    auto answered = loose([sToken, isFirstLogin, session = ++_session](bool ok, const std::string& text) {
        Log::Info("LoginProcedure >> result: {0}", ok);
        if (session != _session) return;  // it would bring back the account that the player has left meanwhile
        if (!ok || text.empty()) {
            _loginState = LoginState::Fail;
            return announceFailure();
        }
        if (!engine::guard("LoginProcedure >> reply", [&] { OnLoginReply(ParseJson(text), sToken, isFirstLogin); }))
            announceFailure();
    });
    Log::Info("LoginProcedure >> Login");
    PostMainServer(loginPath, loginBody(credential), answered);
}

void OpenSessionBySMS(const std::string& mobile, const std::string& verifyCode, VGameNetwork::Answer callback) {
    const std::string body = loginBody(CreateCredentialForSMSLogin(mobile, verifyCode));
    VGameNetwork::MakeHTTPRequest(Requests::Main(loginPath), body, true, std::move(callback));
}

void VGameNetwork::EndSession() {
    ++_session;
    _loginState = LoginState::None;
    _sessionToken.clear();
}

// ---- the reply ----

static std::string storeToken(const Json& reply) {
    std::string token = TextOf(reply, "session_token");
    if (!token.empty()) {
        Secrets.SetString(IdentityCache::SessionToken, token);
        IdentityCache::Flush();
    }
    return token;
}

static void syncClock(const Json& reply) {
    std::string text = TextOf(reply, "server_time");
    int time = 0;
    if (TryParse(text, time) && time > 0)
        VTimeUtils::SyncServerTime(time);
    else
        Log::Warning("server time format error {0}", text);
}

static void takeSwitches(const Json& reply) {
    auto user = VGameRuntime::UserData();
    user->IsForbid = BoolOf(reply, "is_forbid");
    Log::Info("LoginProcedure >> rsp, isForbid: {0}", user->IsForbid);
    VAccountManager::Instance()->NoteLoginABTest(static_cast<int>(IntOf(reply, "abtest_group_id", -1)),
                                                 BoolOf(reply, "is_override_abtest_group"));
}

void VGameNetwork::TakePurchaseSwitch(const Json& reply) {
    VGameRuntime::server.IsIAPEnabled = !BoolOf(reply, "iap_control");
}

static std::string userIdOf(const Json& reply) { return TextOf(ChildOf(reply, "account"), "id"); }

static std::string plainText(const Json& value) {
    return value.is_string() ? value.get<std::string>() : PrintJson(value);
}

static void takeAccount(const Json& from) {
    Account& account = VGameRuntime::UserData()->account;
    account.uid = TextOf(from, "id");
    if (const Json& devices = ChildOf(from, "devices"); devices.is_array()) {
        account.devices.clear();
        for (const Json& device : devices) account.devices.push_back(plainText(device));
    }
    account.facebookId = TextOf(from, VGameConfig::kFacebookId, account.facebookId);
    account.firebaseId = TextOf(from, VGameConfig::kFirebaseId, account.firebaseId);
    account.wxOpenId = TextOf(from, VGameConfig::kWxOpenId, account.wxOpenId);
    account.wxSessionKey = TextOf(from, VGameConfig::kWxSessionKey, account.wxSessionKey);
    account.wxUnionId = TextOf(from, VGameConfig::kWxUnionId, account.wxUnionId);
    // A device's id is a guest's credential: only their number is told.
    Log::Info("LoginProcedure >> uid: {0}, devices: {1}, facebook: {2}, firebase: {3}, wx open: {4}, wx union: {5}",
              account.uid, account.devices.Count(), account.facebookId, account.firebaseId, account.wxOpenId,
              account.wxUnionId);
}

static void announceSettings(const Json& reply) {
    Send(GameEvents::AuditInfoReceived::Create(BoolOf(reply, "auto_audit_flag")));
    if (const Json& config = ChildOf(reply, "config_vals"); config.is_object())
        Send(GameEvents::ServerConfigUpdated::Create(config));
    if (const Json& given = ChildOf(reply, "commands"); given.is_array()) {
        List<std::string> commands;
        for (const Json& command : given) commands.push_back(plainText(command));
        Send(GameEvents::ServerDebugCommand::Create(commands));
    }
    if (const Json& update = ChildOf(reply, "check_version_update"); update.is_object())
        VVersionLogic::RecodeVersionUpdateInfo(update);
}

// The game was installed anew on a device whose player has taken his progress to a bound account.
static bool hasAccountElsewhere(const Json& reply) {
    auto& serverSave = VAccountManager::Instance()->userDataServer();
    return VGameRuntime::movieJustPlayed() && serverSave && serverSave->GetLevel() == 1 &&
           !BoolOf(reply, "is_new_device_within_project");
}

static void announceGameConfig(const Json& config) {
    if (!config.is_object()) return;
    for (const char* key :
         {"ota_version_ios", "min_native_version_ios", "ota_version_android", "min_native_version_android"})
        Log::Info("LoginProcedure >> {0}: {1}", key, TextOf(config, key));
    Send(GameEvents::ResourceOtaConfigGot::Create(config));
    Send(VEliteTourEvent::LevelInfosGot::Create(config));
    VPrivilegeManager::LoadServerConfig(config);
}

void VGameNetwork::OnLoginReply(const Json& reply, const std::string& sToken, bool isFirstLogin) {
    constexpr int mostRepeats = 5;
    std::string token = storeToken(reply);
    Send(GameEvents::ApplySocialInfoSessionToken::Create(token));
    takeSwitches(reply);
    TakePurchaseSwitch(reply);
    syncClock(reply);

    ServerErrCode code = Requests::CodeOf(reply);
    if (code == ServerErrCode::UnknownProject && _unknownProjectRepeats < mostRepeats) return RepeatLogin(sToken);
    _unknownProjectRepeats = 0;
    if (code == ServerErrCode::InvalidToken) Send(GameEvents::SessionTokenInvalid::Create("unknown"));
    if (code != ServerErrCode::OK || userIdOf(reply).empty()) {
        _loginState = LoginState::Fail;
        return announceFailure();
    }

    _loginState = LoginState::Ok;
    _uid = userIdOf(reply);
    _sessionToken = token;
    takeAccount(reply["account"]);
    announceSettings(reply);
    Send(GameEvents::ServerUserDataGot::Create(true, ChildOf(reply, "file")));
    if (isFirstLogin && hasAccountElsewhere(reply)) Send<GameEvents::DeviceHasSocialAccountConnected>();
    announceGameConfig(ChildOf(reply, "game_config"));
}

// After a sign-in by number or by another service there is no token: then it is the device that logs in.
void VGameNetwork::RepeatLogin(const std::string& sToken) {
    ++_unknownProjectRepeats;
    _loginState = LoginState::Fail;
    Instance()->Delay(0.1, [sToken, session = _session] {
        if (session == _session) LoginByTokenOrDid(sToken);
    });
}

// ---- only a token, for a purchase after a login that failed ----

void VGameNetwork::EnsureToken(CredentialType type, const std::string&, const std::string& sToken,
                               Callback<bool> callback) {
    if (_loginState != LoginState::Fail) return callback(_loginState != LoginState::None);
    Log::Info("LoginProcedure >> Login for Token");
    Json body{{"projectId", ProjectId}, {"credential", CreateCredential(type, sToken)}};
    auto answered = loose([callback, session = _session](bool ok, const std::string& text) {
        callback(ok && !text.empty() && session == _session && OnTokenReply(ParseJson(text)));
    });
    MakeHTTPRequest(Requests::Main(loginPath), PrintJson(body), true, answered);
}

bool VGameNetwork::OnTokenReply(const Json& reply) {
    std::string token = storeToken(reply);
    syncClock(reply);
    if (Requests::CodeOf(reply) != ServerErrCode::OK || userIdOf(reply).empty() || token.empty()) return false;
    _uid = userIdOf(reply);
    _sessionToken = token;
    TakePurchaseSwitch(reply);
    _loginState = LoginState::HasToken;
    return true;
}
