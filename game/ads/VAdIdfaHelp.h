// The permission to track the player for adverts, which only some platforms ask for.
#pragma once
#include "game/platform/PlatformTypes.h"

// What the platform answers. Tests put another in its place.
struct TrackingPlatform {
    TrackingPlatform();
    bool isAndroid = true;
    bool isStoreReview;
    Function<bool()> asksForPermission;
    Function<ATTrackingManagerAuthorizationStatus()> status;
    Function<void(const Callback<ATTrackingManagerAuthorizationStatus>&)> request;
};

class VAdIdfaHelp {
public:
    static constexpr const char* KEY_RV_LAST_SHOW_TIME = "rv_last_show_time";
    static constexpr const char* KEY_IDFA_PERMISSION_STATE = "idfa_permission_state";
    static constexpr const char* KEY_JUMP_SETTING_ACCESS = "jump_setting_access";
    static constexpr const char* BI_STEP_POP_GAME = "pop_game";
    static constexpr const char* BI_STEP_GAME_AGRESS = "game_agree";
    static constexpr const char* BI_STEP_GAME_CANCEL = "game_cancel";
    static constexpr const char* BI_STEP_POP_SYSTEM = "pop_system";
    static constexpr const char* BI_STEP_SYSTEM_AGRESS = "system_agree";
    static constexpr const char* BI_STEP_SYSTEM_CANCEL = "system_cancel";
    static constexpr const char* BI_STEP_POP_FUNNEL = "pop_funnel";
    static constexpr const char* BI_STEP_FUNNEL_AGAIN = "funnel_agree";
    static constexpr const char* BI_STEP_FUNNEL_CANCEL = "funnel_cancel";

    static inline int CHECK_MAX_VERSION = 14;  // of iOS; testers set it, and nothing reads it

    static inline TrackingPlatform platform;
    static ATTrackingManagerAuthorizationStatus GetTrackingAuthorizationStatus() { return platform.status(); }
    static bool IsFeatureIdfaRequestOpen();
    static void Report(const char* step, bool result = false);
    static void ReportPermission();  // as it stands, apart from the steps that lead to it
};
