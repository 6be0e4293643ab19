#include "game/platform/VelAdWrapper.h"

#include "game/platform/native/Externs.h"

using VelAd::VelAdWrapper;

void VelAdWrapper::Init(bool isProduction, const std::string& channel) {
    Log::Info("VelAdWrapper Init isProduction:{0} channel:{1}", isProduction, channel);
    if (adWrapperClass) return Log::Error("VelAdWrapper is already initialised");
    adWrapperClass = NativeClass{"com.vel.wrapper.EngineWrapper"};
    call("init", NativeLayer::Activity(), isProduction, channel,
         NativeListener::Make(Android::AdListener, InterAdListener),
         NativeListener::Make(Android::AdListener, RewardVideoAdListener),
         NativeListener::Make(Android::AdBannerListener, BannerAdListener));
}

void VelAdWrapper::SetUserId(const std::string& userId) {
    Log::Info("VelAdWrapper SetUserId {0}", userId);
    call("setUserId", userId);
}

void VelAdWrapper::SetAdjustId(const std::string& adjustId) {
    Log::Info("VelAdWrapper SetAdjustId {0}", adjustId);
    call("setAdjustId", adjustId);
}

// The log does not get customParams: they name the device, with which anybody could sign in as the guest.
void VelAdWrapper::raise(const char* kind, const NativeCall& answer, OpenEvent& opened, OpenEvent& failed,
                         CloseEvent& closed) {
    std::string slot = answer[0].Text(), customParams = answer[1].Text();
    if (answer.method == "onAdClosed") {
        bool isRewarded = answer[2].Flag();
        Log::Info("{0} onAdClosed at: {1}:{2}", kind, slot, isRewarded);
        return closed({slot, customParams, isRewarded});
    }
    Log::Info("{0} {1} at: {2}", kind, answer.method, slot);
    if (answer.method == "onAdOpened") opened({slot, customParams});
    if (answer.method == "onAdOpenFailed") failed({slot, customParams});
}

void VelAdWrapper::InterAdListener(const NativeCall& answer) {
    raise("InterAd", answer, OnInterAdOpenedWithCustomParams, OnInterAdOpenFailedWithCustomParams,
          OnInterAdClosedWithCustomParams);
}

void VelAdWrapper::RewardVideoAdListener(const NativeCall& answer) {
    raise("RewardVideo", answer, OnRewardedVideoAdOpenedWithCustomParams, OnRewardedVideoAdOpenFailedWithCustomParams,
          OnRewardedVideoAdClosedWithCustomParams);
}

void VelAdWrapper::BannerAdListener(const NativeCall& answer) {
    if (answer.method != "onAdHeightChanged") return;
    Log::Info("Banner Ad onAdHeightChanged: {0}", answer[0].Long());
    TriggerBannerAdHeightChanged(answer[0].Long());
}
