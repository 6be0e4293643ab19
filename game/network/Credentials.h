// How a player tells the server who he is. A binding names this device too; a login by the same means does not, and so
// selects the account that is bound to them.
#pragma once
#include "engine/core/NamedEnum.h"
#include "engine/data/JsonFwd.h"

NAMED_ENUM(CredentialType, Device, Facebook, Firebase, WeChat, AppleSignIn = 6, SessionToken, CodeAuthPreflight = 10,
           CodeAuthRequest, Oppo = 13)
NAMED_ENUM(CodeAuthType, PhoneSms, PhoneVoice, Email)

namespace Credentials {
Json CreateCredential(CredentialType credentialType, const std::string& token = {});
Json CreateCredentialForPreflight(const std::string& mobile);
Json CreateCredentialForSMSBind(const std::string& mobile, const std::string& code);
Json CreateCredentialForSMSLogin(const std::string& mobile, const std::string& code);
Json CreateCredentialForAppleSignInBind(const std::string& appleToken);
Json CreateCredentialForAppleSignInLogin(const std::string& appleToken);
Json CreateCredentialForAndroidChannelBind(const std::string& channelUid, const std::string& channelToken);
Json CreateCredentialForAndroidChannelLogin(const std::string& channelUid, const std::string& channelToken);
CredentialType GetCredentialTypeByChannel();  // only Oppo's players sign in by their channel
}  // namespace Credentials
