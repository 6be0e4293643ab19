// The native core module: consent, and views for developers.
#pragma once
#include "engine/core/NamedEnum.h"

namespace VelSDK {
class VelCoreWrapper {
public:
    MEMBER_ENUM(ModuleType, VELAd, VELPush, VELSocial, VELTracking)

    static void OpenAppSetting();  // does something only on other platforms

    // ---- nobody calls these yet ----
    static void SetGotUserConsentWithUrl(const std::string& url);
    static void ShowUserConsentPrompt();
    static void ShowDebugView();
    static void ShowLogView();
    static bool IsDeviceRooted();

    // ---- nobody calls these yet: they are for other platforms ----
    static void ShowDebugViewForModule(ModuleType) {}
    static void LogError(const std::string&) {}
    static void LogInfo(const std::string&) {}
    static void LogWarn(const std::string&) {}
};
}  // namespace VelSDK
