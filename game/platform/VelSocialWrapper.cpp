#include "game/platform/VelSocialWrapper.h"

#include "game/platform/native/Externs.h"

using VelSocial::VelSocialWrapper;
using SocialExterns = VelSocial::Android::CN::Externs;

static void note(const char* operation, VSocialPlatformType platformType) {
    Log::Info("VelSocial {0} {1}", operation, platformType);
}

void VelSocialWrapper::Init(bool isProduction) {
    Log::Info("VelSocial Init isProduction:{0}, with the mainland social class", isProduction);
    _isInitialised = true;
    SocialExterns::init(isProduction, NativeListener::Make(Android::ShareListener, SocialShareListener));
}

bool VelSocialWrapper::IsInstall(SocialPlatformType platformType) {
    note("IsInstall", platformType);
    return _isInitialised && SocialExterns::isInstall(static_cast<int>(platformType));
}

bool VelSocialWrapper::IsSupport(SocialPlatformType platformType) {
    note("IsSupport", platformType);
    return _isInitialised && SocialExterns::isSupport(static_cast<int>(platformType));
}

void VelSocialWrapper::ShareToPlatform(SocialPlatformType platformType, const std::string& text,
                                       const std::string& imagePath, Callback<> onSuccess, Callback<> onFailed) {
    Log::Info("VelSocial ShareToPlatform {0} {1} {2} {3} {4}", platformType, text, imagePath, bool(onSuccess),
              bool(onFailed));
    if (!_isInitialised) return Log::Error("VelSocial: socialWrapperClass is missing");
    _successCallback = std::move(onSuccess);
    _failCallback = std::move(onFailed);
    SocialExterns::shareToPlatform(static_cast<int>(platformType), text, imagePath);
}

void VelSocialWrapper::SocialShareListener(const NativeCall& answer) {
    if (answer.method == "shareSuccessCallback") {
        Log::Info("shareSuccessCallback");
        _successCallback();
    } else if (answer.method == "shareFailedCallback") {
        Log::Info("shareFailedCallback ");
        _failCallback();
    }
}

void VelSocialWrapper::ShowDebugView() { Log::Info("VelSocial ShowDebugView"); }

// ---- signing in ----

bool VelSocialWrapper::IsSupportLogin(SocialPlatformType platformType) {
    note("IsSupportLogin", platformType);
    return false;
}

bool VelSocialWrapper::Login(SocialPlatformType platformType, const Callback<JsonValue>&, const Callback<>&) {
    note("Login", platformType);
    return false;
}

bool VelSocialWrapper::IsLoggedIn(SocialPlatformType platformType) {
    note("IsLoggedIn", platformType);
    return false;
}

std::optional<std::string> VelSocialWrapper::GetUserID(SocialPlatformType platformType) {
    note("GetUserID", platformType);
    return std::nullopt;
}

JsonValue VelSocialWrapper::GetLoginData(SocialPlatformType platformType) {
    note("GetLoginData", platformType);
    return {};
}

void VelSocialWrapper::LogOut(SocialPlatformType platformType) { note("LogOut", platformType); }
