// Login, binding and the cloud save.
#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/network/Credentials.h"
#include "game/runtime/VGameConfig.h"
#include "standin/server/JsonText.h"
#include "standin/server/Server.h"

namespace standin {
namespace {
// A sign-in that a credential names.
struct Identity {
    std::string key;
    bool isProven = false;
    ServerErrCode verifyFailed = ServerErrCode::UnsupportMethod, alreadyBound{};
};

constexpr const char* readySave = R"({"data_id":"1","ver_map":{"another-phone":40},"data":{
    "_completeBegin":"1","_userId":"$id","_userName":"小满","_versionMap":{"another-phone":40},"_coins":"5000","_gems":"300",
    "_level":"6","_finishedLevel":"5","_dataCreateVersion":"112","_hasBoundSocial":"True","_completeEnd":"1"}})";

Identity identityOf(const Json& credential, const Settings& settings) {
    using enum ServerErrCode;
    auto type = ParseEnum<CredentialType>(TextOf(credential, "type"));
    if (type == CredentialType::CodeAuthRequest)
        return {"mobile:" + TextOf(credential, "code_auth_phone_number"),
                TextOf(credential, "code_auth_request_code") == settings.smsCode, CodeAuthVerifyFailed,
                CodeAuthAlreadyBind};
    if (type == CredentialType::AppleSignIn) {
        std::string token = TextOf(credential, "apple_identity_token");
        return {"apple:" + token, !token.empty(), AppleSignInVerifyFailed, AppleSignInAlreadyBind};
    }
    if (type == CredentialType::Oppo) {
        const Json& channel = ChildOf(credential, "channel");
        return {"channel:" + TextOf(channel, "openid"), !TextOf(channel, "token").empty(), OppoVerifyFailed,
                OppoAlreadyBind};
    }
    return {};
}

// The ready account is made when it is first asked for.
std::string ownerOf(Accounts& accounts, const std::string& key) {
    if (key == std::string("mobile:") + Server::ReadyMobile && !accounts.WasEverLinked(key)) {
        std::string account = accounts.Create(key);
        accounts.SetFile(account, Replace(readySave, "$id", account));
    }
    return accounts.Find(key);
}

std::string findOrCreate(Accounts& accounts, const std::string& key) {
    std::string account = ownerOf(accounts, key);
    return account.empty() ? accounts.Create(key) : account;
}

void addFile(Exchange& exchange, const std::string& account) {
    if (auto file = exchange.server.accounts.File(account)) exchange.unparsed["file"] = std::move(*file);
}

// ---- login ----

// Empty, with the exchange's code set, when the credential opens none.
std::string accountFor(Exchange& exchange, const Json& credential) {
    Accounts& accounts = exchange.server.accounts;
    auto type = ParseEnum<CredentialType>(TextOf(credential, "type"));
    std::string device = TextOf(credential, "device_id");
    if (type == CredentialType::Device && !device.empty()) return findOrCreate(accounts, "device:" + device);
    if (type == CredentialType::SessionToken) {
        std::string account = accounts.Find("token:" + TextOf(credential, "session_token"));
        if (account.empty()) exchange.code = ServerErrCode::InvalidToken;
        return account;
    }
    Identity identity = identityOf(credential, exchange.server.settings);
    if (identity.isProven) return findOrCreate(accounts, identity.key);
    exchange.code = identity.verifyFailed;
    return {};
}

// The last level for each test group, in the writing that the game reads.
std::string lastLevels(int level) {
    List<std::string> groups;
    for (int group = 0; group < VGameConfig::ABTEST_GROUP_WEIGHTS.Count(); ++group)
        groups.push_back(Format("_{{_g_={0}+_m_={1}}}_", group, level));
    return "{_i_=[" + Join(groups, "+") + "]}";
}

void logIn(Exchange& exchange) {
    Server& server = exchange.server;
    const Json& credential = ChildOf(exchange.Body(), "credential");
    std::string device = TextOf(credential, "device_id"), token = TextOf(credential, "session_token");
    bool isNewDevice = !device.empty() && !server.accounts.WasEverLinked("device:" + device);
    std::string account = accountFor(exchange, credential);
    if (account.empty()) return;

    Json& reply = exchange.reply;
    reply["session_token"] =
        server.accounts.Find("token:" + token) == account ? token : server.accounts.NewToken(account);
    reply["account"] = {{"id", account}, {"devices", device.empty() ? Json::array() : Json::array({device})}};
    reply["is_new_device_within_project"] = isNewDevice;
    reply["game_config"] = {{"ota_version_android", std::to_string(server.mirrors.version)},
                            {"min_native_version_android", std::to_string(VGameConfig::NativeVersion)},
                            {"levelinfos", lastLevels(server.settings.lastLevel)}};
    if (server.settings.certification)
        reply["config_vals"] = {
            {"certification_enable_new", "1"}, {"certification_channels", "official"}, {"certification_underage", "1"}};
    if (server.settings.loginExtras->is_object()) reply.merge_patch(*server.settings.loginExtras);
    if (exchange.Body().contains("file_data_id")) addFile(exchange, account);
}

const Path login{Service::game, "/v2/login/login", Caller::Anyone, logIn};

// ---- binding ----

void bindCredential(Exchange& exchange) {
    Accounts& accounts = exchange.server.accounts;
    const Json& credential = ChildOf(exchange.Body(), "credential");
    if (TextOf(credential, "type") == NameOf(CredentialType::CodeAuthPreflight)) return;  // nobody is sent anything
    if (exchange.account.empty()) {
        exchange.code = ServerErrCode::InvalidToken;
        return;
    }
    Identity identity = identityOf(credential, exchange.server.settings);
    if (!identity.isProven) {
        exchange.code = identity.verifyFailed;
        return;
    }
    std::string owner = ownerOf(accounts, identity.key);
    if (!owner.empty() && owner != exchange.account) {
        exchange.code = identity.alreadyBound;
        exchange.reply["original_session_token"] = accounts.NewToken(owner);
        return addFile(exchange, owner);
    }
    accounts.Link(identity.key, exchange.account);
    std::string device = "device:" + TextOf(credential, "device_id");
    if (BoolOf(exchange.Body(), "divorce_device") && accounts.Find(device) == exchange.account)
        accounts.Unlink(device);  // or a log-out would log straight back in
}

const Path binding{Service::game, "/v2/account/bind_credential", Caller::Anyone, bindCredential};

// ---- the cloud save ----

bool isAhead(std::string_view storedFile, const Json& posted) {
    Json stored = ParseJson(JsonText::Member(storedFile, "ver_map"));
    for (auto& [device, version] : stored.items())
        if (IntOf(stored, device.c_str()) > IntOf(posted, device.c_str())) return true;
    return false;
}

void saveFile(Exchange& exchange) {
    Accounts& accounts = exchange.server.accounts;
    std::string_view file = JsonText::FirstElement(JsonText::Member(exchange.request.body, "files"));
    std::string_view versions = JsonText::Member(file, "ver_map");
    if (versions.empty())
        exchange.code = ServerErrCode::ParamsError;
    else if (isAhead(accounts.File(exchange.account).value_or(""), ParseJson(versions)))
        exchange.code = ServerErrCode::SaveVerionConflict;
    else if (!accounts.SetFile(exchange.account, file))
        exchange.code = ServerErrCode::GeneralError;
    else {
        accounts.State("savedAt")[exchange.account] = exchange.request.time;
        accounts.Save();
    }
}

const Path save{Service::game, "/v2/file/save_file", Caller::Player, saveFile};
}  // namespace
}  // namespace standin
