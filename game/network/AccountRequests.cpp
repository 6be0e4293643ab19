// What is bound to the account, and the save that it keeps.
#include "game/network/ErrCode.h"
#include "game/network/Requests.h"
#include "game/network/SaveConflict.h"
#include "game/network/VGameNetwork.h"

using namespace Credentials;

// ---- binding ----

static void sendCredential(const Json& body, const VGameNetwork::Answer& callback) {
    auto answered = loose([callback](bool ok, std::string text) {
        Log::Info("LoginProcedure >> bind_credential: {0}", ok);  // the reply may hold a token
        callback(ok, std::move(text));
    });
    VGameNetwork::MakeHTTPRequest(Requests::Main("/v2/account/bind_credential"), PrintJson(body), true, answered);
}

static void bindCredential(const std::string& dataId, const Json& credential, const VGameNetwork::Answer& callback) {
    sendCredential({{"file_data_id", dataId}, {"credential", credential}, {"divorce_device", true}}, callback);
}

void VGameNetwork::PreflightSocialUserSMS(const std::string& dataId, const std::string& mobile, Answer callback) {
    sendCredential({{"file_data_id", dataId}, {"credential", CreateCredentialForPreflight(mobile)}}, callback);
}

void VGameNetwork::BindSocialUserSMS(const std::string& dataId, const std::string& mobile, const std::string& code,
                                     Answer callback) {
    bindCredential(dataId, CreateCredentialForSMSBind(mobile, code), callback);
}

void VGameNetwork::BindSocialUserAppleSignIn(const std::string& dataId, const std::string& appleToken,
                                             Answer callback) {
    bindCredential(dataId, CreateCredentialForAppleSignInBind(appleToken), callback);
}

void VGameNetwork::BindSocialUserAndroidChannel(const std::string& dataId, const std::string& channelUid,
                                                const std::string& channelToken, Answer callback) {
    bindCredential(dataId, CreateCredentialForAndroidChannelBind(channelUid, channelToken), callback);
}

// ---- the cloud save ----

static void leaveLevelAndShowConflict(bool isInGame) {
    if (isInGame) {
        Send<GameEvents::EraseEndGame>();
        Send(GameEvents::PauseMusic::Create(false, VWhereSwitchMusic::game));
        Send<GameEvents::GameToHome>();
    }
    Send<GameEvents::ShowUserConflict>();
}

void HandleSaveConflict() {
    Log::Info("LoginProcedure >> Save Response, need process conflict");
    Send(GameEvents::IsProcessingConflict::Create([](bool isProcessing) {
        if (isProcessing) return Log::Info("LoginProcedure >> Save Response, is processing conflict, ignore action");
        Send(GameEvents::IsInGame::Create(&leaveLevelAndShowConflict));
    }));
}

// Empty when the save was taken. A reply may leave its code out, or be empty itself.
static std::string refusalIn(const Json& reply) {
    const Json& value = ChildOf(reply, "err_code");
    std::string code = value.is_string() || value.is_null() ? TextOf(reply, "err_code") : PrintJson(value);
    return VJson::CodeOf(code) == ServerErrCode::OK ? "" : code;
}

static std::string saveBody(const std::string& data, const std::string& versionMap) {
    constexpr size_t roomForKeys = 64;
    std::string body;
    body.reserve(data.size() + versionMap.size() + roomForKeys);
    body.append(R"({"files":[{"data_id":")").append(VGameNetwork::DataID);
    body.append(R"(","data":)").append(data);
    body.append(R"(,"ver_map":)").append(versionMap).append("}]}");
    return body;
}

void VGameNetwork::Save(const std::string& data, const std::string& versionMap, Answer callback) {
    if (_loginState != LoginState::Ok) return callback(false, "bad login state");
    auto answered = loose([callback, session = _session](bool ok, const std::string& text) {
        Log::Info("save answered:{0}, msg:{1}", ok, text);
        if (!ok) return callback(false, text);
        Json reply = Json::object();
        const bool isReply = text.empty() || (TryParseJson(text, reply) && reply.is_object());
        if (!isReply) return callback(false, "the reply is no JSON object");  // as a web page, which has saved nothing
        TakePurchaseSwitch(reply);
        const std::string refusal = refusalIn(reply);
        const ServerErrCode code = VJson::CodeOf(refusal);
        if (session == _session) {
            if (code == ServerErrCode::SaveVerionConflict) HandleSaveConflict();
            if (code == ServerErrCode::InvalidToken) {
                _loginState = LoginState::Fail;
                Send(GameEvents::SessionTokenInvalid::Create("save"));
            }
        }
        callback(refusal.empty(), refusal);
    });
    MakeHTTPRequest(Requests::Main("/v2/file/save_file"), saveBody(data, versionMap), true, answered);
}
