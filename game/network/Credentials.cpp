#include "game/network/Credentials.h"

#include "engine/data/Json.h"
#include "game/account/VChannelInfo.h"
#include "game/playerdata/VUserData.h"

namespace Credentials {
static Json credentialOf(CredentialType type, const Json& proof) {
    Json credential{{"type", NameOf(type)},
                    {"device_id", VUserData::GetClientId()},
                    {"facebook_token", ""},
                    {"firebase_id_token", ""},
                    {"wx_code", ""}};
    credential.update(proof);
    credential["partition"] = VChannelInfo::IsOfficial() ? "official" : VChannelInfo::GetChannelName();
    return credential;
}

static Json withoutDevice(Json credential, const std::string& token = {}) {
    credential.erase("device_id");  // its key moves behind the others, where a login has it
    credential["device_id"] = "";
    credential["session_token"] = token;
    return credential;
}

static Json phone(const std::string& mobile) {
    return {{"code_auth_type", NameOf(CodeAuthType::PhoneSms)},
            {"code_auth_phone_nation", "86"},
            {"code_auth_phone_number", mobile}};
}

Json CreateCredential(CredentialType credentialType, const std::string& token) {
    Json credential = credentialOf(credentialType, Json::object());
    return token.empty() ? credential : withoutDevice(credential, token);
}

Json CreateCredentialForPreflight(const std::string& mobile) {
    return credentialOf(CredentialType::CodeAuthPreflight, phone(mobile));
}

Json CreateCredentialForSMSBind(const std::string& mobile, const std::string& code) {
    Json proof = phone(mobile);
    proof["code_auth_request_code"] = code;
    return credentialOf(CredentialType::CodeAuthRequest, proof);
}

Json CreateCredentialForSMSLogin(const std::string& mobile, const std::string& code) {
    return withoutDevice(CreateCredentialForSMSBind(mobile, code));
}

Json CreateCredentialForAppleSignInBind(const std::string& appleToken) {
    return credentialOf(CredentialType::AppleSignIn, {{"apple_identity_token", appleToken}});
}

Json CreateCredentialForAppleSignInLogin(const std::string& appleToken) {
    return withoutDevice(CreateCredentialForAppleSignInBind(appleToken));
}

Json CreateCredentialForAndroidChannelBind(const std::string& channelUid, const std::string& channelToken) {
    return credentialOf(GetCredentialTypeByChannel(), {{"channel", {{"openid", channelUid}, {"token", channelToken}}}});
}

Json CreateCredentialForAndroidChannelLogin(const std::string& channelUid, const std::string& channelToken) {
    return withoutDevice(CreateCredentialForAndroidChannelBind(channelUid, channelToken));
}

CredentialType GetCredentialTypeByChannel() {
    return VChannelInfo::ChannelType() == VChannelType::Oppo ? CredentialType::Oppo : CredentialType::Device;
}
}  // namespace Credentials
