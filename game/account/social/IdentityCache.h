// Who is signed in, as the device remembers it. The tokens are Secrets, all else is in the Preferences.
#pragma once
#include "game/account/UserInfo.h"

namespace IdentityCache {
constexpr const char *Id = "social.id", *Name = "social.name", *Mobile = "social.mobile";
constexpr const char *AppleUid = "social.appleUid", *ChannelUid = "social.channelUid";
constexpr const char *SessionToken = "social.sessionToken", *AppleToken = "social.appleToken";
constexpr const char *ChannelToken = "social.channelToken", *CachedAppleToken = "cached_apple_token";

VSocial::UserInfo Load();
void Save(const VSocial::UserInfo& info);
void Flush();  // both stores
}  // namespace IdentityCache
