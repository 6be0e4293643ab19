#include "game/ads/RewardedVideos.h"

#include "game/ads/AdvertPatience.h"
#include "game/ads/VAdLogic.h"
#include "game/ads/VRvType.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "game/playerdata/VUserData.h"

using VelSDK::Ad::VAd3;

// ---- analytics ----
static VTrackingArgs videoReport(const char* name, VRvType type) {
    VTrackingArgs report(name, VTrackingArgTypes::Empty);
    report.Add("ad_position", VAdLogic::GetRvType(type)->Slot());
    return report;
}

VTrackingArgs RewardedVideos::ReportWithReason(const char* name, RvType type) const {
    const int level = VUserData::Current()->GetLevel();
    VTrackingArgs report = videoReport(name, type);
    report.Add("lev", level);
    if (type != VRvType::getFurniture) return report.Add("ad_reason", "level").Add("ad_reasonid", level);
    return report.Add("ad_reason", "furniture").Add("ad_reasonid", _furnitureItem);
}

void RewardedVideos::ReportShow(RvType type, bool isSuccess) const {
    VTrackingProviderLUX::CustomEvent(ReportWithReason("gt_ad_show", type).Add("is_success", isSuccess));
}

static VAd3::BiInfo GetShowRvBiInfo(VRvType type, const VRvExtra& extra) {
    VAd3::BiInfo info = VTrackingArgs::GetBasicAdBiInfo();
    if (type == VRvType::gem && extra.fromClickIcon) info["reason"] = *extra.fromClickIcon ? "common" : "shop";
    if (type == VRvType::gem && extra.watchAgain) info["watchAgain"] = Format("{0}", *extra.watchAgain);
    info["level"] = std::to_string(VUserData::Current()->GetFinishedLevel());
    return info;
}

// ---- the show ----
void RewardedVideos::On(GameEvents::VGA_TryShowRv& e) {
    if (auto kind = VAdLogic::GetRvType(e.rvType)) kind->HandlePreShowRv(e.extra);
}

void RewardedVideos::On(GameEvents::VGA_ShowRv& e) {
    if (!VAdLogic::IsValidRvType(e.rvType)) return;
    auto goOn = [this, rvType = e.rvType, extra = e.extra](bool mayShow) {
        if (mayShow) return ShowRv(rvType, extra);
        RefuseRv(rvType, extra);
    };
    Send(IdfaEvent::TryRvShowIdfaDialog::Create(e.rvType, own(goOn)));
}

void RewardedVideos::ShowRv(RvType rvType, const VRvExtra& extra) {
    if (!VAd3::IsInitialized()) return RefuseRv(rvType, extra);  // no answer would ever come
    Log::Info("AdLogic, ShowRv: {0} {1}", NameOf(rvType), extra.rewardNumber);
    VTrackingProviderLUX::CustomEvent(ReportWithReason("gt_ad_button_click", rvType));
    if (_activeRvInfo.IsUnderWay()) OnShowRvFailed();  // who has asked before is answered too
    _activeRvInfo.NewRvInfo(rvType, extra);
    _givenUp.Remove(rvType);
    const std::string slot = VAdLogic::GetRvType(rvType)->Slot();
    VAd3::ShowRVAd(slot, GetShowRvBiInfo(rvType, extra));
    _rvMusicController.start();
    _opening.Stop();
    _opening = Delay(AdvertPatience::SecondsToOpen, [this] {
        if (_activeRvInfo.stage != ActiveRvInfo::Stage::Asked) return;
        ReportShow(_activeRvInfo.type, false);
        GiveUp();
    });
}

void RewardedVideos::GiveUp() {
    _givenUp[_activeRvInfo.type] = _activeRvInfo;
    _rvMusicController.end();
    OnShowRvFailed();
}

void RewardedVideos::NoteThatNoAdvertIsSeen() {
    if (!IsOnScreen()) return;
    if (!_noneSeenSince) _noneSeenSince = Clock::time;
    if (Clock::time - *_noneSeenSince >= AdvertPatience::SecondsToTell) GiveUp();
}

void RewardedVideos::TakeUpAgain(const std::string& slot) {
    if (_activeRvInfo.IsUnderWay()) return;
    for (const auto& [type, video] : _givenUp) {
        if (VAdLogic::GetRvType(type)->Slot() != slot) continue;
        _activeRvInfo = video;
        _givenUp.Remove(type);
        return;
    }
}

void RewardedVideos::RefuseRv(RvType rvType, const VRvExtra& extra) {
    ActiveRvInfo refused;
    refused.NewRvInfo(rvType, extra);
    VAdLogic::GetRvType(rvType)->OnShowFailed(refused);
}

void RewardedVideos::On(VelSDK::Ad::VAdInterShowEvent& e) { OnRvOpenAnswer(e.Slot, e.IsSuccess); }

void RewardedVideos::OnRvOpenAnswer(const std::string& slot, bool isSuccess) {
    ActiveRvInfo& video = _activeRvInfo;
    ReportShow(video.type, isSuccess);  // of interstitials too, in the name of the last video
    if (!video.IsUnderWay() || VAdLogic::GetRvType(video.type)->Slot() != slot) return;
    _noneSeenSince.reset();
    if (isSuccess) {
        video.stage = ActiveRvInfo::Stage::OnScreen;
        return;
    }
    _rvMusicController.end();
    OnShowRvFailed();
}

// A video that was given up may still come and close while the next one is awaited, which then stays so.
void RewardedVideos::On(VelSDK::Ad::VRewardAdClosed& e) {
    _noneSeenSince.reset();
    const bool isAnotherAwaited =
        _activeRvInfo.IsUnderWay() && !e.Slot.empty() && VAdLogic::GetRvType(_activeRvInfo.type)->Slot() != e.Slot;
    if (!isAnotherAwaited) return Finish(e);
    const ActiveRvInfo awaited = _activeRvInfo;
    _activeRvInfo.stage = ActiveRvInfo::Stage::Ended;
    Finish(e);
    _activeRvInfo = awaited;
}

void RewardedVideos::Finish(const VelSDK::Ad::VRewardAdClosed& video) {
    if (video.HasReward) {
        TakeUpAgain(video.Slot);
        OnRvRewarded();
    }
    OnRvClosed();
}

void RewardedVideos::OnRvRewarded() {
    VAdLogic::DebugLog("Ad >> OnRvRewarded: " + _activeRvInfo.ToString());
    _activeRvInfo.rewarded = true;
}

void RewardedVideos::OnRvClosed() {
    VAdLogic::DebugLog("Ad >> OnRvClosed: " + _activeRvInfo.ToString());
    const RvType type = _activeRvInfo.type;
    _rvMusicController.end();
    VTrackingProviderLUX::CustomEvent(videoReport("ad_close", type));
    const bool isCompleted = _activeRvInfo.IsUnderWay() && FinishRv();
    VTrackingProviderLUX::CustomEvent(videoReport("ad_view", type).Add("is_completed", isCompleted));
}

bool RewardedVideos::FinishRv() {
    _activeRvInfo.stage = ActiveRvInfo::Stage::Closed;
    InformRvAvailability();
    if (!_activeRvInfo.rewarded) {
        OnShowRvFailed();
        VAdLogic::DebugLog("Ad >> OnRvClosed: early return because _activeRvInfo.rewarded is false");
        return false;
    }
    Send<GameEvents::WatchRvSuccess>();
    VAdLogic::DebugLog("Ad >> OnRvClosed: WatchRvSuccess sent");
    VAdLogic::GetRvType(_activeRvInfo.type)->HandlePreReward(_activeRvInfo);
    return true;
}

void RewardedVideos::OnShowRvFailed() {
    VAdLogic::DebugLog("Ad >> OnShowRvFailed: " + _activeRvInfo.ToString());
    VAdLogic::GetRvType(_activeRvInfo.type)->OnShowFailed(_activeRvInfo);
}

void RewardedVideos::ClaimRvReward(bool watchAgain) {
    if (_activeRvInfo.stage == ActiveRvInfo::Stage::Ended) return;
    auto kind = VAdLogic::GetRvType(_activeRvInfo.type);
    kind->HandleReward(_activeRvInfo, watchAgain);
    Log::Info("idfaLogic ad ClaimRvReward {0}", kind->ToString());
}

void RewardedVideos::On(GameEvents::WatchRvEnergyCallBack& e) {
    VAdLogic::DebugLog(Format("<EnergyRv> OnWatchRvEnergyCallBack, e.isSuccess: {0}, e.rewardNumber: {1}", e.isSuccess,
                              e.rewardNumber));
    if (!e.isSuccess) return Log::Info("<EnergyRv> OnWatchRvEnergyCallBack, Failed.");
    constexpr const char* sourceOfAllVideos = "gem_reward_video";  // reports know no other
    Send(GameEvents::UserAddItemWithAnim::Create(VItemType::ENERGY, e.rewardNumber, sourceOfAllVideos));
    Log::Info("<EnergyRv> OnWatchRvEnergyCallBack, UserAddItem Completed.");
}

// ---- what is available ----
void RewardedVideos::On(GameEvents::VGA_CheckRvAvailability& e) {
    if (auto kind = VAdLogic::GetRvType(e.rvType)) e.handleAvailability(kind->IsAvailable());
}

void RewardedVideos::On(GameEvents::VGA_CheckRvDayUnlock& e) {
    if (auto kind = VAdLogic::GetRvType(e.rvType)) e.unlockCallback(kind->IsUnlockDayMatched());
}

void RewardedVideos::On(GameEvents::VGA_GetRvInfo& e) {
    if (auto kind = VAdLogic::GetRvType(e.rvType))
        e.RvInfo({kind->GetRewardNumber(), kind->GetRemainingCount(), kind->GetButtonStr()});
}

void RewardedVideos::On(GameEvents::VGA_AddVideoAdditionCount& e) {
    if (auto kind = VAdLogic::GetRvType(e.rvType)) kind->IncraseAdditionCount();  // by one, whatever its count
}

void RewardedVideos::On(GameEvents::VGA_PrepareRvForRvType& e) {
    if (auto kind = VAdLogic::GetRvType(e.RvType)) return UpdateRvPlacementState(*kind);
    Log::Error("Invalid rv type: {0}", NameOf(e.RvType));
}

void RewardedVideos::InformRvAvailability() {
    Dict<RvType, bool> availability;
    for (const auto& kind : VAdLogic::RvTypes()) availability[kind->rvType()] = kind->IsAvailable();
    Send(GameEvents::VGA_InformRvAvailability::Create(availability));
}

void RewardedVideos::UpdateRvPlacementState() {
    for (const auto& kind : VAdLogic::RvTypes()) UpdateRvPlacementState(*kind);
}

void RewardedVideos::UpdateRvPlacementState(const RvTypeBase& kind) {
    const bool enabled = kind.IsRvEnabled();
    if (VAd3::IsRvPlacementEnabled(kind.Slot()) != enabled) VAd3::SetRvPlacementEnabled(kind.Slot(), enabled);
}
