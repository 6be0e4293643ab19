// The native social module: it shares a text and a picture. Until Init it knows no platform.
#pragma once
#include "engine/core/Callback.h"
#include "engine/data/JsonFwd.h"
#include "game/platform/PlatformTypes.h"

struct NativeCall;

namespace VelSocial {
class VelSocialWrapper {
public:
    using SocialPlatformType = VSocialPlatformType;

    static void Init(bool isProduction);
    static bool IsInstall(SocialPlatformType platformType);
    static bool IsSupport(SocialPlatformType platformType);
    // An answer goes to the callbacks of the last request.
    static void ShareToPlatform(SocialPlatformType platformType, const std::string& text, const std::string& imagePath,
                                Callback<> onSuccess, Callback<> onFailed);
    static void ShowDebugView();

    // ---- signing in, which the Android module refuses: it never calls back ----
    static bool IsSupportLogin(SocialPlatformType platformType);
    static bool Login(SocialPlatformType platformType, const Callback<JsonValue>& onSuccess,
                      const Callback<>& onFailed);
    static bool IsLoggedIn(SocialPlatformType platformType);
    static std::optional<std::string> GetUserID(SocialPlatformType platformType);
    static JsonValue GetLoginData(SocialPlatformType platformType);
    static void LogOut(SocialPlatformType platformType);

private:
    static void SocialShareListener(const NativeCall& answer);
    static inline bool _isInitialised = false;
    static inline Callback<> _successCallback, _failCallback;
};
}  // namespace VelSocial
