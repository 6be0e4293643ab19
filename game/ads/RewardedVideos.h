// A rewarded video from the wish to watch it to its reward. One is under way at a time.
#pragma once
#include "game/ads/MusicController.h"
#include "game/ads/RvTypeBase.h"
#include "game/ads/VAd3.h"
#include "game/ads/VRvType.h"
#include "game/platform/analytics/VTrackingArgs.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VComponentBase.h"

class RewardedVideos : public VComponentBase {
public:
    using RvType = VRvType;
    static void UpdateRvPlacementState();  // the SDK loads what he may watch
    bool IsOnScreen() const { return _activeRvInfo.stage == ActiveRvInfo::Stage::OnScreen; }
    void NoteThatNoAdvertIsSeen();  // told again some seconds later, it ends one that counts as open

private:
    static constexpr int TIME_OUT_FOR_PAUSE_MUSIC_CAUSED_BY_RV = 30;
    void Frame() override { _rvMusicController.update(); }

    // ---- the show ----
    ON(GameEvents::SetRVFurnitureItem, e) { _furnitureItem = e.furnitureItemId; }
    ON(GameEvents::VGA_TryShowRv, e);
    ON(GameEvents::VGA_ShowRv, e);
    ON(GameEvents::VGA_TestShowRv) { ShowRv(RvType::energy, {}); }
    ON(VelSDK::Ad::VAdInterShowEvent, e);
    ON(VelSDK::Ad::VRewardAdClosed, e);
    ON(GameEvents::VGA_ClaimRvGemRewards, e) { ClaimRvReward(e.watchAgain); }
    ON(GameEvents::WatchRvEnergyCallBack, e);
    void ShowRv(RvType rvType, const VRvExtra& extra);
    static void RefuseRv(RvType rvType, const VRvExtra& extra);
    VTrackingArgs ReportWithReason(const char* name, RvType type) const;
    void ReportShow(RvType type, bool isSuccess) const;
    void OnRvOpenAnswer(const std::string& slot, bool isSuccess);
    void GiveUp();
    void TakeUpAgain(const std::string& slot);
    void Finish(const VelSDK::Ad::VRewardAdClosed& video);
    void OnRvRewarded();
    void OnRvClosed();
    bool FinishRv();  // whether it was rewarded
    void OnShowRvFailed();
    void ClaimRvReward(bool watchAgain);

    // ---- what is available ----
    ON(GameEvents::VGA_CheckRvAvailability, e);
    ON(GameEvents::VGA_CheckRvDayUnlock, e);
    ON(GameEvents::VGA_GetRvInfo, e);
    ON(GameEvents::VGA_AddVideoAdditionCount, e);
    ON(GameEvents::VGA_PrepareRvForRvType, e);
    ON(GameEvents::VGA_TryInformRvAvailability) { InformRvAvailability(); }
    ON(GameEvents::IAP_PurchaseSuccessFinal) { InformRvAvailability(); }
    ON(GameEvents::VGA_InformRvAvailability) { UpdateRvPlacementState(); }
    static void InformRvAvailability();
    static void UpdateRvPlacementState(const RvTypeBase& kind);

    ActiveRvInfo _activeRvInfo;
    PerPlayer<Dict<RvType, ActiveRvInfo>> _givenUp;  // whoever watches one all the same is paid
    int _furnitureItem = 0;                          // that he was last offered for a video
    RoutineHandle _opening;
    std::optional<double> _noneSeenSince;  // in game time
    MusicController _rvMusicController{TIME_OUT_FOR_PAUSE_MUSIC_CAUSED_BY_RV};
};
