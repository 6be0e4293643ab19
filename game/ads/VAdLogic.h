// Adverts: videos that the player chooses to watch for a reward, and interstitials between two screens. Features ask
// for both by events, and are answered whatever the advert does.
#pragma once
#include "game/ads/Interstitials.h"
#include "game/ads/RewardedVideos.h"
#include "game/runtime/VLogicBase.h"

class VAdLogic : public VLogicBase {
public:
    using RvType = VRvType;
    using RvInfo = VRvInfo;

    // ---- the kinds of videos, RvTypes.cpp ----
    static const List<Shared<RvTypeBase>>& RvTypes();
    static Shared<RvTypeBase> GetRvType(RvType rvType);
    static bool IsValidRvType(RvType rvType) { return bool(GetRvType(rvType)); }
    static std::string GetEntryIdFromRvType(RvType rvType);
    static Row<VTableAdsVideo::Entry> GetEntryFromRvType(RvType rvType);
    static int GetRemainingCountFromRvType(RvType rvType);

    // ---- interstitials ----
    static constexpr const char* INTERSTITIAL_SLOT_LOGIN = "login";
    static constexpr const char* INTERSTITIAL_SLOT_RETURN_GAME = "return_game";
    static constexpr const char* INTERSTITIAL_SLOT_LEVEL_COMPLETE = "level_complete";
    static constexpr const char* INTERSTITIAL_SLOT_LEVEL_FAILED = "level_failed";
    static constexpr const char* INTERSTITIAL_SLOT_CHALLENGE_LEVEL_COMPLETE = "challenge_level_complete";
    static constexpr const char* INTERSTITIAL_SLOT_CHALLENGE_LEVEL_FAILED = "challenge_level_failed";
    static constexpr const char* INTERSTITIAL_SLOT_SWITCH_ROOM = "switch_room";
    static constexpr const char* INTERSTITIAL_SLOT_TEST = "test";
    enum LEAVING_APPLICATION_REASON {
        PAUSE_FOR_RATING,
        PAUSE_FOR_FBLOGIN,
        PAUSE_FOR_AD,
        PAUSE_FOR_IAP,
        PAUSE_FOR_CONTACTUS,
        PAUSE_FOR_UNKNOWN
    };

    static bool ShowingAd() { return Interstitials::IsAnyUnderWay(); }
    static bool IsInterstitialEnabled(const std::string& slot) { return Interstitials::IsInterstitialEnabled(slot); }
    bool IsVideoOnScreen() const { return _videos->IsOnScreen(); }
    // A known reason excuses the next return from its interstitial.
    static void SetLeavingApplicationReason(LEAVING_APPLICATION_REASON reason) { ms_PauseReason = reason; }
    static void ClearLeavingApplicationReason(LEAVING_APPLICATION_REASON reason);

    static void DebugLog(std::string message) { Log::Info(std::move(message)); }

private:
    static constexpr float CHECK_NETWORK_REACHABILITY_INTERVAL = 1;
    static constexpr const char* KEY_DISABLE_NONTEMPLATE_RENDERED_IDS = "val.rv.disable.nontemplate.rendered.ids";
    void Wake() override;
    void Frame() override;
    ON(VelSDK::Ad::VAdInterShowEvent, e);
    ON(UserDataProps::Level, e) { OpenFromLevel(e.level); }
    ON(GameEvents::LoginFinished);
    ON(GameEvents::GameToHome) { TryUpdateLoginDayCount(); }
    ON(GameEvents::EraseStartGame);
    ON(GameEvents::VGA_DumpAdInfo) { DumpAdInfoToDebugView(); }
    ON(GameEvents::VGA_SwitchDisableNonTemplateRenderIds);
    void OnPause(bool paused);
    void NoteThatNoAdvertIsSeen();
    void CheckNetworkReachability();
    static void OpenFromLevel(int level);
    static void InitializeAd();
    static void TryUpdateLoginDayCount();
    static void DumpAdInfoToDebugView();
    static int GetIsDisabledNonTemplateRenderIds() { return Preferences.GetInt(KEY_DISABLE_NONTEMPLATE_RENDERED_IDS); }

    static inline bool isInitialized = false;  // also where the SDK has been left out
    static inline LEAVING_APPLICATION_REASON ms_PauseReason = PAUSE_FOR_UNKNOWN;
    Ref<RewardedVideos> _videos;
    Ref<Interstitials> _interstitials;
    bool _networkReachable = true;
    float _leftTimeToCheckNetworkReachability = 0;
    StableTime _lastPauseTime;
};
