// The analytics of the publisher, who compares games. It is no provider of the manager: features call it themselves,
// and never hear of a failure.
#pragma once
#include "game/platform/analytics/VTrackingArgs.h"

class VTrackingProviderLUX {
public:
    static constexpr const char* NativeName = "com.velsdk.tracking.tessaro.PulseLogTracking";

    static void Initialize();  // once, before the first scene
    static void CustomEvent(const VTrackingArgs& event);
    static void PurchaseEventWithContentType(const std::string& contentType, const std::string& contentName,
                                             const std::string& contentId, int contentNumber,
                                             const std::string& paymentChannel, const std::string& currency, int amount,
                                             bool success);
    static void UpdateLevelEventWithLevel(int level);
    static void SetCurrentUserUniqueID(const std::string& userId);
    static std::string DictionaryToString(const Json& parameters);  // "lev=12&module_id=1"; nothing is escaped

    // ---- nobody calls these yet: they are for other platforms ----
    static void RegisterEventByMethod(const std::string& /*method*/, bool /*success*/) {}
    static void ClearParams() {}
    static void AddStringParam(const std::string& /*key*/, const std::string& /*value*/) {}
    static void AddIntParam(const std::string& /*key*/, int /*value*/) {}
    static void UploadBdd20Event() {}
};
