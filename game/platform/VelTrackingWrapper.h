// The native tracking module. Each param is a JSON object.
#pragma once
#include "engine/core/Callback.h"
#include "game/platform/PlatformTypes.h"

namespace VelTracking {
class VelTrackingWrapper {
public:
    using ATTrackingManagerAuthorizationStatus = ::ATTrackingManagerAuthorizationStatus;

    // ---- the permission, which only iOS asks for ----
    static bool HasIDFAAccess();
    static ATTrackingManagerAuthorizationStatus GetTrackingAuthorizationStatus();
    static void RequestTrackingAuthorizationWithCompletionHandler(
        const Callback<ATTrackingManagerAuthorizationStatus>& onResult);

    // ---- nobody calls these yet: what is reported goes through the VTrackingManager ----
    static void Init(bool isProduction);
    static void SetUserId(const std::string& userId);
    static void TrackStandardPurchase(float revenue, const std::string& currency, const std::string& param);
    static void TrackStandardLevelAchieved(int level, const std::string& param);
    static void TrackStandardTutorialBegin(const std::string& contentId, const std::string& param);
    static void TrackStandardTutorialComplete(const std::string& contentId, const std::string& param);
    static void TrackStandardUnlockAchievement(const std::string& achievementId, const std::string& param);
    static void TrackEvent(const std::string& name, const std::string& param);
    static void TrackEventOnlyOnce(const std::string& name, const std::string& param);
};
}  // namespace VelTracking
