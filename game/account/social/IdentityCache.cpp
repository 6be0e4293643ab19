#include "game/account/social/IdentityCache.h"

namespace IdentityCache {
VSocial::UserInfo Load() {
    return {.id = Preferences.GetString(Id),
            .originalName = Preferences.GetString(Name),
            .mobile = Preferences.GetString(Mobile),
            .appleUid = Preferences.GetString(AppleUid),
            .appleToken = Secrets.GetString(AppleToken),
            .channelUid = Preferences.GetString(ChannelUid),
            .channelToken = Secrets.GetString(ChannelToken),
            .sessionToken = Secrets.GetString(SessionToken)};
}

void Save(const VSocial::UserInfo& info) {
    Preferences.SetString(Id, info.id);
    Preferences.SetString(Name, info.name());
    Preferences.SetString(Mobile, info.mobile);
    Preferences.SetString(AppleUid, info.appleUid);
    Preferences.SetString(ChannelUid, info.channelUid);
    Secrets.SetString(AppleToken, info.appleToken);
    Secrets.SetString(ChannelToken, info.channelToken);
    Secrets.SetString(SessionToken, info.sessionToken);
    // Wherever the game is killed, no token lies there without the sign-in that it belongs to: it would be a guest's.
    if (!info.sessionToken.empty()) Preferences.Save();
    Flush();
}

void Flush() {
    Secrets.SaveForGood();  // a save that is written after this counts on its token
    Preferences.Save();
}
}  // namespace IdentityCache
