#include "game/account/social/VSocialManagerSMS.h"

#include "game/account/social/IdentityCache.h"
#include "game/network/VGameNetwork.h"

bool VSocialManagerSMS::IsLoggedIn() {
    VSocial::UserInfo cached = IdentityCache::Load();
    return !cached.mobile.empty() && !cached.sessionToken.empty();
}

void VSocialManagerSMS::RequestVerifyCode(const std::string& mobile, Callback<ActionResult> callback) {
    auto answered =
        loose([callback](bool ok, const std::string&) { callback(ok ? ActionResult::Success : ActionResult::Fail); });
    BeginBinding();
    VGameNetwork::PreflightSocialUserSMS(VGameNetwork::DataID, mobile, answered);
}

void VSocialManagerSMS::LogOut() {
    Preferences.SetString(IdentityCache::Mobile, "");
    IdentityCache::Flush();
    EndBinding();
}
