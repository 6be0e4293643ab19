#include "game/ads/VAd3.h"

#include "engine/data/Json.h"
#include "game/platform/VelAdWrapper.h"

namespace VelSDK::Ad {
using VelAd::VelAdWrapper;

static Json convertDictToJSON(const VAd3::BiInfo& biInfo) {
    Json json = Json::object();
    for (const auto& [key, value] : biInfo) json[key] = value;
    return json;
}

static void enableAdType(const char* adType, const char* logLine) {
    if (VelAdWrapper::IsAdTypeEnabled(adType)) return;
    Log::Info(logLine);
    VelAdWrapper::SetAdTypeEnabled(adType, true);
}

bool VAd3::Init(bool /*isProduction*/) {
    if (std::exchange(initialized, true)) {
        Log::Error("VAd::Init, already initialized.");
        return false;
    }
    auto passOn = [this](VelAdWrapper::OpenEvent& answer, const char* logLine, bool isSuccess) {
        Listen(answer, [=](const VelAdWrapper::AdOpenedWithCustomParamsEventArgs& advert) {
            Log::Info(logLine + advert.Slot);
            Send(VAdInterShowEvent::Create(isSuccess, advert.Slot, advert.CustomParams));
        });
    };
    passOn(VelAdWrapper::OnInterAdOpenedWithCustomParams, "Inter Ad Opened: ", true);
    passOn(VelAdWrapper::OnInterAdOpenFailedWithCustomParams, "Inter Ad OpenFailed: ", false);
    passOn(VelAdWrapper::OnRewardedVideoAdOpenedWithCustomParams, "RewardedVideo (RV) Ad Opened: ", true);
    passOn(VelAdWrapper::OnRewardedVideoAdOpenFailedWithCustomParams, "RewardedVideo (RV) Ad OpenFailed: ", false);

    using Closed = VelAdWrapper::AdClosedWithCustomParamsEventArgs;
    Listen(VelAdWrapper::OnInterAdClosedWithCustomParams, [](const Closed& advert) {
        Log::Info("Inter Ad Closed: " + advert.Slot);
        Send(VAdInterClosedEvent::Create("", ""));
    });
    Listen(VelAdWrapper::OnRewardedVideoAdClosedWithCustomParams, [](const Closed& video) {
        Log::Info("RewardedVideo (RV) Ad Closed: " + video.Slot);
        Send(VRewardAdClosed::Create(video.IsRewarded, video.Slot, video.CustomParams));
    });
    return true;
}

void VAd3::SetUserId(std::string userId) {
    _userId = std::move(userId);
    VelAdWrapper::SetUserId(_userId);
}

void VAd3::ShowInterAd(const std::string& slot, const BiInfo& biInfo) {
    VelAdWrapper::ShowInterstitial(slot, convertDictToJSON(biInfo).dump());
}

bool VAd3::IsInterPlacementEnabled(const std::string& slot) { return VelAdWrapper::IsInterstitialEnabled(slot); }

void VAd3::SetInterPlacementEnabled(const std::string& slot, bool enabled) {
    Log::Info("Set Inter Placement: {0} enabled:{1}", slot, enabled);
    if (enabled) enableAdType(VelAdWrapper::ADTYPE_INTER, "VAD3, enable inter type");
    VelAdWrapper::SetInterstitialEnabled(slot, enabled);
}

void VAd3::ShowRVAd(const std::string& slot, const BiInfo& biInfo) {
    VelAdWrapper::ShowRewardedVideo(slot, convertDictToJSON(biInfo).dump());
}

bool VAd3::IsRvPlacementEnabled(const std::string& slot) { return VelAdWrapper::IsRewardedVideoEnabled(slot); }

void VAd3::SetRvPlacementEnabled(const std::string& slot, bool enabled) {
    if (enabled) enableAdType(VelAdWrapper::ADTYPE_RV, "VAD3, enable rv type");
    VelAdWrapper::SetRewardedVideoEnabled(slot, enabled);
}

bool VAd3::IsRVReady(const std::string& slot) { return VelAdWrapper::HasRewardedVideo(slot); }

std::string VAd3::DumpDebugAdInfo() { return VelAdWrapper::GetAdInfo(); }
}  // namespace VelSDK::Ad
