// The native modules method by method, as they are. The game goes through the wrappers, which know what may be called
// when. The constants are the interfaces of the listeners that the methods take. Where the game has no such listener
// yet, the callback stands beside.
#pragma once
#include "game/platform/native/NativeLayer.h"

struct NativeBinding {
    using Text = const std::string&;
    using Listener = const Shared<NativeListener>&;
};

namespace VelAd::Android {
constexpr const char* AdListener = "com.vel.ad.AdListener";
constexpr const char* AdBannerListener = "com.vel.ad.AdBannerListener";
namespace CN {
// Nobody calls these yet: the VelAdWrapper speaks with another class of the layer.
struct Externs : NativeBinding {
    static constexpr NativeClass wrapperClass{"com.vel.ad.cn.wrapper.AdWrapper"};
    static void init(bool isProduction, Listener inter, Listener reward, Listener banner) {
        wrapperClass.Call("init", NativeLayer::Activity(), isProduction, inter, reward, banner);
    }
    static void init(bool isProduction, Text channel, Listener inter, Listener reward, Listener banner) {
        wrapperClass.Call("init", NativeLayer::Activity(), isProduction, channel, inter, reward, banner);
    }
    static void setUserId(Text userId) { wrapperClass.Call("setUserId", userId); }
    static void setAdjustId(Text adjustId) { wrapperClass.Call("setAdjustId", adjustId); }
    static void showInterstitial(Text slot, Text customParams) {
        wrapperClass.Call("showInterstitial", slot, customParams);
    }
    static void showRewardedVideo(Text slot, Text customParams) {
        wrapperClass.Call("showRewardedVideo", slot, customParams);
    }
    static void showAppOpen(Text slot, Text customParams) { wrapperClass.Call("showAppOpen", slot, customParams); }
    static void showAppOpenWithTimeout(Text slot, Text customParams, float second) {
        wrapperClass.Call("showAppOpenWithTimeout", slot, customParams, second);
    }
    static void setAdTypeEnabled(Text adType, bool on) { wrapperClass.Call("setAdTypeEnabled", adType, on); }
    static bool isAdTypeEnabled(Text adType) { return wrapperClass.Call("isAdTypeEnabled", adType).Flag(); }
    static void setAppOpenEnabled(Text slot, bool on) { wrapperClass.Call("setAppOpenEnabled", slot, on); }
    static bool isAppOpenEnabled(Text slot) { return wrapperClass.Call("isAppOpenEnabled", slot).Flag(); }
    static bool hasAppOpen(Text slot) { return wrapperClass.Call("hasAppOpen", slot).Flag(); }
    static float getAppOpenEcpm(Text slot) { return wrapperClass.Call("getAppOpenEcpm", slot).Float(); }
    static void setInterstitialEnabled(Text slot, bool on) { wrapperClass.Call("setInterstitialEnabled", slot, on); }
    static bool isInterstitialEnabled(Text slot) { return wrapperClass.Call("isInterstitialEnabled", slot).Flag(); }
    static bool hasInterstitial(Text slot) { return wrapperClass.Call("hasInterstitial", slot).Flag(); }
    static float getInterstitialEcpm(Text slot) { return wrapperClass.Call("getInterstitialEcpm", slot).Float(); }
    static void setRewardedVideoEnabled(Text slot, bool on) { wrapperClass.Call("setRewardedVideoEnabled", slot, on); }
    static bool isRewardedVideoEnabled(Text slot) { return wrapperClass.Call("isRewardedVideoEnabled", slot).Flag(); }
    static bool hasRewardedVideo(Text slot) { return wrapperClass.Call("hasRewardedVideo", slot).Flag(); }
    static float getRewardedVideoEcpm(Text slot) { return wrapperClass.Call("getRewardedVideoEcpm", slot).Float(); }
    static std::string getAdInfo() { return wrapperClass.Call("getAdInfo").Text(); }
    static float getBannerHeight() { return wrapperClass.Call("getBannerHeight").Float(); }
    static float getPredefinedBannerHeightInPixels() {
        return wrapperClass.Call("getPredefinedBannerHeightInPixels").Float();
    }
    static float getBannerHeightInPixels() { return wrapperClass.Call("getBannerHeightInPixels").Float(); }
    static void showBanner() { wrapperClass.Call("showBanner"); }
    static void showBanner(int offset) { wrapperClass.Call("showBanner", offset); }
    static void hideBanner() { wrapperClass.Call("hideBanner"); }
    static bool isBannerShown() { return wrapperClass.Call("isBannerShown").Flag(); }
    static bool isBannerShowing() { return wrapperClass.Call("isBannerShowing").Flag(); }
    static void showDebugView() { wrapperClass.Call("showDebugView"); }
};
}  // namespace CN
}  // namespace VelAd::Android

namespace VelCore::Android {
constexpr const char* ReviewCallback = "com.vel.core.rate.ReviewCallback";             // onComplete
constexpr const char* VelHTMLListener = "com.vel.core.VelHTMLListener";                // onHTMLResult
constexpr const char* VelAppSecurityListener = "com.vel.core.VelAppSecurityListener";  // onCheckInChinaMainland
struct Externs : NativeBinding {
    static constexpr NativeClass wrapperClass{"com.vel.core.wrapper.CoreWrapper"};
    static bool hasNotchScreen() { return wrapperClass.Call("hasNotchScreen", NativeLayer::Activity()).Flag(); }
    static int getNotchHeight() { return wrapperClass.Call("getNotchHeight", NativeLayer::Activity()).Int(); }
    static void setGotUserConsentWithUrl(Text url) { wrapperClass.Call("setGotUserConsentWithUrl", url); }
    static void promptUserConsent() { wrapperClass.Call("promptUserConsent", NativeLayer::Activity()); }
    static void showInAppReviews(Listener callback) {
        wrapperClass.Call("showInAppReviews", NativeLayer::Activity(), callback);
    }
    static bool isHTMLDialogShownInOnlyOnceMode(Text url) {
        return wrapperClass.Call("isHTMLDialogShownInOnlyOnceMode", NativeLayer::Activity(), url).Flag();
    }
    static void showHTMLDialog(Text url, Listener listener) {
        wrapperClass.Call("showHTMLDialog", NativeLayer::Activity(), url, listener);
    }
    static void showDebugView() { wrapperClass.Call("showDebugView", NativeLayer::Activity()); }
    static bool isDeviceRooted() { return wrapperClass.Call("isDeviceRooted").Flag(); }
    static void checkUserInChinaMainland(Listener listener) {
        wrapperClass.Call("checkUserInChinaMainland", NativeLayer::Activity(), listener);
    }
    static void finishActivity() { wrapperClass.Call("finishActivity", NativeLayer::Activity()); }
};
}  // namespace VelCore::Android

namespace VelSocial::Android {
constexpr const char* ShareListener = "com.vel.social.share.ShareListener";
constexpr const char* SocialCallback = "com.vel.social.login.SocialCallback";  // onOperationFinished
namespace CN {
struct Externs : NativeBinding {
    static constexpr NativeClass wrapperClass{"com.vel.social.cn.wrapper.EngineWrapper"};
    static void init(bool isProduction, Listener shareListener) {
        wrapperClass.Call("init", NativeLayer::Activity(), isProduction, shareListener);
    }
    static bool isInstall(int platformType) { return wrapperClass.Call("isInstall", platformType).Flag(); }
    static bool isSupport(int platformType) { return wrapperClass.Call("isSupport", platformType).Flag(); }
    static void shareToPlatform(int platformType, Text content, Text imagePath) {
        wrapperClass.Call("shareToPlatform", platformType, content, imagePath);
    }
    static void shareToPlatform(int platformType, Text title, Text content, Text imagePath) {
        wrapperClass.Call("shareToPlatform", platformType, title, content, imagePath);
    }
    static void showDebugView() { wrapperClass.Call("showDebugView"); }
};
}  // namespace CN
}  // namespace VelSocial::Android

namespace VelTracking::Android {
struct Externs : NativeBinding {
    static constexpr NativeClass wrapperClass{"com.vel.tracking.wrapper.TKWrapper"};
    static void init(bool isProduction) { wrapperClass.Call("init", NativeLayer::Activity(), isProduction); }
    static void setUserId(Text userId) { wrapperClass.Call("setUserId", userId); }
    static std::string getUserId() { return wrapperClass.Call("getUserId").Text(); }
    static std::string getAdjustId() { return wrapperClass.Call("getAdjustId").Text(); }
    static void showDebugView() { wrapperClass.Call("showDebugView"); }
    static void sendUserActEventsByUserId(Text userId) { wrapperClass.Call("sendUserActEventsByUserId", userId); }
    static void trackStandardPurchase(float revenue, Text currency, Text param) {
        wrapperClass.Call("trackStandardPurchase", revenue, currency, param);
    }
    static void trackStandardLevelAchieved(int level, Text param) {
        wrapperClass.Call("trackStandardLevelAchieved", level, param);
    }
    static void trackStandardTutorialBegin(Text contentId, Text param) {
        wrapperClass.Call("trackStandardTutorialBegin", contentId, param);
    }
    static void trackStandardTutorialComplete(Text contentId, Text param) {
        wrapperClass.Call("trackStandardTutorialComplete", contentId, param);
    }
    static void trackStandardUnlockAchievement(Text achievementId, Text param) {
        wrapperClass.Call("trackStandardUnlockAchievement", achievementId, param);
    }
    static void trackStandardAdImpression(Text adType, Text param) {
        wrapperClass.Call("trackStandardAdImpression", adType, param);
    }
    static void trackStandardAdClick(Text adType, Text param) {
        wrapperClass.Call("trackStandardAdClick", adType, param);
    }
    static void trackEvent(Text name, Text param) { wrapperClass.Call("trackEvent", name, param); }
    static void trackOnlyOnceEvent(Text name, Text param) { wrapperClass.Call("trackOnlyOnceEvent", name, param); }
};
}  // namespace VelTracking::Android
