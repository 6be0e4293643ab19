#include "game/account/social/VSocialManagerApple.h"

#include "game/account/social/IdentityCache.h"
#include "game/platform/VelSocialWrapper.h"

using VelSocial::VelSocialWrapper;

static constexpr auto apple = VSocialPlatformType::SocialPlatformType_VEL_Apple;

bool VSocialManagerApple::IsSupport() { return VelSocialWrapper::IsSupportLogin(apple); }

bool VSocialManagerApple::IsLoggedIn() {
    VSocial::UserInfo cached = IdentityCache::Load();
    return !cached.appleUid.empty() && !cached.sessionToken.empty() && VelSocialWrapper::IsLoggedIn(apple);
}

void VSocialManagerApple::LogIn(Callback<ActionResult, JsonValue> callback) {
    VelSocialWrapper::Login(apple, loose([callback](const JsonValue& data) { callback(ActionResult::Success, data); }),
                            loose([callback] { callback(ActionResult::Fail, {}); }));
}

JsonValue VSocialManagerApple::GetLoginData() { return VelSocialWrapper::GetLoginData(apple); }

void VSocialManagerApple::LogOut() {
    Preferences.SetString(IdentityCache::AppleUid, "");
    Secrets.SetString(IdentityCache::AppleToken, "");
    IdentityCache::Flush();
    VelSocialWrapper::LogOut(apple);
}
