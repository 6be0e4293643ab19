// The native adverts. Until Init it does nothing and knows none. A slot is a place in the game that shows them.
#pragma once
#include "engine/core/Callback.h"
#include "game/platform/native/NativeLayer.h"

namespace VelAd {
class VelAdWrapper {
public:
    static constexpr const char *ADTYPE_INTER = "interstitial", *ADTYPE_RV = "rewardedVideo", *ADTYPE_BANNER = "banner";
    using Params = std::optional<std::string>;  // come back with the events as they were given

    struct AdOpenedWithCustomParamsEventArgs {
        std::string Slot, CustomParams;
    };
    struct AdClosedWithCustomParamsEventArgs {
        std::string Slot, CustomParams;
        bool IsRewarded = false;
    };
    struct AdHeightChangedEventArgs {
        int64_t Height = 0;  // pixels
    };
    using OpenEvent = Signal<AdOpenedWithCustomParamsEventArgs>;
    using CloseEvent = Signal<AdClosedWithCustomParamsEventArgs>;
    static inline OpenEvent OnInterAdOpenedWithCustomParams, OnInterAdOpenFailedWithCustomParams;
    static inline OpenEvent OnRewardedVideoAdOpenedWithCustomParams, OnRewardedVideoAdOpenFailedWithCustomParams;
    static inline CloseEvent OnInterAdClosedWithCustomParams, OnRewardedVideoAdClosedWithCustomParams;
    static inline Signal<AdHeightChangedEventArgs> OnBannerAdHeightChanged;

    static void Init(bool isProduction, const std::string& channel);  // once
    static void SetUserId(const std::string& userId);
    static void SetAdjustId(const std::string& adjustId);
    static void SetAdTypeEnabled(const std::string& adType, bool enabled) { call("setAdTypeEnabled", adType, enabled); }
    static bool IsAdTypeEnabled(const std::string& adType) { return call("isAdTypeEnabled", adType).Flag(); }

    static void SetInterstitialEnabled(const std::string& slot, bool on) { call("setInterstitialEnabled", slot, on); }
    static bool IsInterstitialEnabled(const std::string& slot) { return call("isInterstitialEnabled", slot).Flag(); }
    static void ShowInterstitial(const std::string& slot, const Params& customParams = {}) {
        call("showInterstitial", slot, customParams);
    }

    static void SetRewardedVideoEnabled(const std::string& slot, bool on) { call("setRewardedVideoEnabled", slot, on); }
    static bool IsRewardedVideoEnabled(const std::string& slot) { return call("isRewardedVideoEnabled", slot).Flag(); }
    static bool HasRewardedVideo(const std::string& slot) { return call("hasRewardedVideo", slot).Flag(); }
    static void ShowRewardedVideo(const std::string& slot, const Params& customParams = {}) {
        call("showRewardedVideo", slot, customParams);
    }

    static void TriggerBannerAdHeightChanged(int64_t height) { OnBannerAdHeightChanged({height}); }

    static std::string GetAdInfo() { return adWrapperClass ? call("getAdInfo").Text() : "adWrapperClass is null"; }
    static void ShowDebugView() { call("showDebugView"); }

    // ---- nobody calls these yet ----
    static bool HasInterstitial(const std::string& slot) { return call("hasInterstitial", slot).Flag(); }
    static void ShowBanner() { call("showBanner"); }
    static void ShowBanner(int64_t offset) { call("showBanner", offset); }
    static void HideBanner() { call("hideBanner"); }
    static float GetBannerHeightInPixels() { return call("getBannerHeightInPixels").Float(); }
    static void CheckAndShowUserBirthdaySelector(bool isLandscape) {
        call("checkAndShowUserBirthdaySelector", isLandscape);
    }

    // ---- for other platforms ----
    static void ProtectAudioSessionCategory() {}
    static void ShareLog() {}

private:
    template <class... A> static NativeValue call(const char* method, const A&... arguments) {
        return adWrapperClass ? adWrapperClass->Call(method, arguments...) : NativeValue();
    }
    static void InterAdListener(const NativeCall& answer);
    static void RewardVideoAdListener(const NativeCall& answer);
    static void BannerAdListener(const NativeCall& answer);
    static void raise(const char* kind, const NativeCall& answer, OpenEvent& opened, OpenEvent& failed,
                      CloseEvent& closed);
    static inline std::optional<NativeClass> adWrapperClass;
};
}  // namespace VelAd
