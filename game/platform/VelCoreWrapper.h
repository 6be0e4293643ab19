// The native core module: consent, and views for developers.
#pragma once
#include "engine/core/NamedEnum.h"

namespace VelSDK {
class VelCoreWrapper {
public:
    MEMBER_ENUM(ModuleType, VELAd, VELPush, VELSocial, VELTracking)

    static void SetGotUserConsentWithUrl(const std::string& url);
    static void ShowUserConsentPrompt();
    static void ShowDebugView();
    static void ShowLogView();
    static bool IsDeviceRooted();

    // ---- for other platforms ----
    static void OpenAppSetting();

    // ---- nobody calls these yet ----
    static void ShowDebugViewForModule(ModuleType) {}
    static void LogError(const std::string&) {}
    static void LogInfo(const std::string&) {}
    static void LogWarn(const std::string&) {}
};
}  // namespace VelSDK
