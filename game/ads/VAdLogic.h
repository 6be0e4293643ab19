// Adverts: videos that the player chooses to watch for a reward, and interstitials between two screens. Features ask
// for both by events, and are answered whatever the advert does.
#pragma once
#include "game/ads/RvTypeBase.h"
#include "game/ads/VAd3.h"
#include "game/ads/VRvType.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VLogicBase.h"

class VAdLogic : public VLogicBase {
public:
    using RvType = VRvType;
    using RvInfo = VRvInfo;

    // ---- RvTypes.cpp ----
    static const List<Shared<RvTypeBase>>& RvTypes();
    static Shared<RvTypeBase> GetRvType(RvType rvType);
    static bool IsValidRvType(RvType rvType) { return bool(GetRvType(rvType)); }
    static std::string GetEntryIdFromRvType(RvType rvType);
    static Row<VTableAdsVideo::Entry> GetEntryFromRvType(RvType rvType);
    static int GetRemainingCountFromRvType(RvType rvType);

    // ---- Interstitials.cpp ----
    static constexpr const char* INTERSTITIAL_SLOT_LOGIN = "login";
    static constexpr const char* INTERSTITIAL_SLOT_RETURN_GAME = "return_game";
    static constexpr const char* INTERSTITIAL_SLOT_LEVEL_COMPLETE = "level_complete";
    static constexpr const char* INTERSTITIAL_SLOT_LEVEL_FAILED = "level_failed";
    static constexpr const char* INTERSTITIAL_SLOT_CHALLENGE_LEVEL_COMPLETE = "challenge_level_complete";
    static constexpr const char* INTERSTITIAL_SLOT_CHALLENGE_LEVEL_FAILED = "challenge_level_failed";
    static constexpr const char* INTERSTITIAL_SLOT_SWITCH_ROOM = "switch_room";
    static constexpr const char* INTERSTITIAL_SLOT_TEST = "test";
    enum SHOW_AD_RESULT { SAR_OK, SAR_NOAD, SAR_INTERNALERROR, SAR_CONDITIONNOTMATCH, SAR_TOO_SOON };
    enum LEAVING_APPLICATION_REASON {
        PAUSE_FOR_RATING,
        PAUSE_FOR_FBLOGIN,
        PAUSE_FOR_AD,
        PAUSE_FOR_IAP,
        PAUSE_FOR_CONTACTUS,
        PAUSE_FOR_UNKNOWN
    };

    static inline bool ShowingAd = false;  // an interstitial
    bool IsVideoOnScreen() const { return _activeRvInfo.stage == ActiveRvInfo::Stage::OnScreen; }
    bool IsInterstitialEnabled(const std::string& slot) const;
    // A known reason excuses the next return from its interstitial.
    static void SetLeavingApplicationReason(LEAVING_APPLICATION_REASON reason) { ms_PauseReason = reason; }
    static void ClearLeavingApplicationReason(LEAVING_APPLICATION_REASON reason);
    static void UpdateRemoveAdDialogShowTime();

    static void DebugLog(std::string message) { Log::Info(std::move(message)); }

private:
    // Keeps the music off during an advert, but not for ever.
    class MusicController {
    public:
        explicit MusicController(int timeOut) : TIME_OUT(timeOut) {}
        void start();
        void end();
        void update();

    private:
        const int TIME_OUT;
        std::optional<StableTime> m_startTime;
    };

    // Some adverts never come, and some never tell that they have gone. Then they count as failed.
    static constexpr double SECONDS_TO_OPEN = 8, SECONDS_TO_TELL = 3;

    // ---- VAdLogic.cpp ----
    static constexpr float CHECK_NETWORK_REACHABILITY_INTERVAL = 1;
    static constexpr const char* KEY_DISABLE_NONTEMPLATE_RENDERED_IDS = "val.rv.disable.nontemplate.rendered.ids";
    void Wake() override;
    void Frame() override;
    ON(VelSDK::Ad::VAdInterShowEvent, e);
    ON(UserDataProps::Level, e) { OpenFromLevel(e.level); }
    ON(GameEvents::LoginFinished);
    ON(GameEvents::GameToHome) { TryUpdateLoginDayCount(); }
    ON(GameEvents::VGA_DumpAdInfo) { DumpAdInfoToDebugView(); }
    ON(GameEvents::VGA_SwitchDisableNonTemplateRenderIds);
    void OpenFromLevel(int level);
    void InitializeAd();
    void CheckNetworkReachability();
    void ExpectClosed();
    static void TryUpdateLoginDayCount();
    static void DumpAdInfoToDebugView();
    static int GetIsDisabledNonTemplateRenderIds() { return Preferences.GetInt(KEY_DISABLE_NONTEMPLATE_RENDERED_IDS); }

    static inline bool isInitialized = false;  // it was tried
    bool _networkReachable = true;
    float _leftTimeToCheckNetworkReachability = 0;
    RoutineHandle _closing;

    // ---- RewardedVideos.cpp ----
    static constexpr int TIME_OUT_FOR_PAUSE_MUSIC_CAUSED_BY_RV = 30;
    ON(GameEvents::VGA_TryShowRv, e);
    ON(GameEvents::VGA_ShowRv, e);
    ON(GameEvents::VGA_TestShowRv) { ShowRv(RvType::energy, {}); }
    ON(VelSDK::Ad::VRewardAdClosed, e);
    ON(GameEvents::VGA_ClaimRvGemRewards, e) { ClaimRvReward(e.watchAgain); }
    ON(GameEvents::WatchRvEnergyCallBack, e);
    ON(GameEvents::VGA_CheckRvAvailability, e);
    ON(GameEvents::VGA_CheckRvDayUnlock, e);
    ON(GameEvents::VGA_GetRvInfo, e);
    ON(GameEvents::VGA_AddVideoAdditionCount, e);
    ON(GameEvents::VGA_PrepareRvForRvType, e);
    ON(GameEvents::VGA_TryInformRvAvailability) { InformRvAvailability(); }
    ON(GameEvents::IAP_PurchaseSuccessFinal) { InformRvAvailability(); }
    ON(GameEvents::VGA_InformRvAvailability) { UpdateRvPlacementState(); }
    void ShowRv(RvType rvType, const VRvExtra& extra);
    void RefuseRv(RvType rvType, const VRvExtra& extra);
    void OnRvOpenAnswer(const std::string& slot, bool isSuccess);
    void GiveUpVideo();
    void TakeUpAgain(const std::string& slot);
    void OnRvRewarded();
    void OnRvClosed();
    bool FinishRv();  // whether it was rewarded
    void OnShowRvFailed();
    void ClaimRvReward(bool watchAgain);
    static void InformRvAvailability();
    static void UpdateRvPlacementState();
    static void UpdateRvPlacementState(const RvTypeBase& kind);

    ActiveRvInfo _activeRvInfo;
    PerPlayer<std::optional<ActiveRvInfo>> _givenUp;  // whoever watches it all the same is paid
    RoutineHandle _openingOfVideo;
    MusicController _rvMusicController{TIME_OUT_FOR_PAUSE_MUSIC_CAUSED_BY_RV};

    // ---- Interstitials.cpp ----
    struct InterstitialUnderWay {
        std::string slot;
        Callback<> onFinish;
        bool isOpen = false;
    };
    static constexpr int TIME_OUT_FOR_PAUSE_MUSIC_CAUSED_BY_INTERSTITIAL = 10;
    static constexpr const char* KEY_SWITCH_ROOM_CD_START_TIME = "val.switch.room.cd.time";
    static constexpr const char* KEY_REMOVE_AD_DIALOG_SHOW_TIME = "val.remove.ad.dialg.show.time";
    ON(GameEvents::VGA_ShowInterstitial, e);
    ON(VelSDK::Ad::VAdInterClosedEvent);
    ON(GameEvents::FirstEnterMain);
    ON(GameEvents::VGA_PrepareInterForInterType, e) { UpdateInterPlacementState(e.InterType); }
    SHOW_AD_RESULT ShowInterstitial(const std::string& slot);
    SHOW_AD_RESULT ShowReturnGameInterstitial() const;
    void OnInterstitialOpenFailed(const std::string& slot);
    bool IsInterstitialOnScreen() const;
    void OnPause(bool paused);
    void UpdateInterPlacementState(const std::string& interType) const;
    static bool IsInSwitchRoomCdTime();
    bool SparesThisLevel();

    static inline LEAVING_APPLICATION_REASON ms_PauseReason = PAUSE_FOR_UNKNOWN;
    List<InterstitialUnderWay> _interstitials;
    RoutineHandle _openingOfInterstitial;
    PhoneTime _lastTimeCallShowAd;
    bool _needSetSwitchRoomCdStartTime = false;
    PerPlayer<std::optional<double>> _lastAfterALevel;  // in real time
    PerPlayer<bool> _sparesNextLevel = false;
    StableTime _lastPauseTime;
    MusicController _interstitialMusicController{TIME_OUT_FOR_PAUSE_MUSIC_CAUSED_BY_INTERSTITIAL};
};
