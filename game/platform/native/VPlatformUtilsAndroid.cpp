#include "game/platform/native/VPlatformUtilsAndroid.h"

#include "engine/core/Digest.h"
#include "game/account/VChannelInfo.h"
#include "game/platform/PayCN.h"
#include "game/platform/VSDKManager.h"
#include "game/platform/native/Externs.h"

using VelSDK::PayCN;

const NativeClass& VPlatformUtilsAndroid::utils() {
    if (!_utilsListener) {
        _utilsClass.Call("setActivity", NativeLayer::Activity());
        _utilsListener = NativeListener::Make("com.velsdk.core.UtilsListener", UtilsListener);
    }
    return _utilsClass;
}

void VPlatformUtilsAndroid::UtilsListener(const NativeCall& answer) {
    auto sdk = VSDKManager::Instance();
    if (!sdk) return;  // the app is ending
    const std::string& method = answer.method;
    if (method == "onShareResult") {
        Log::Info("UtilsListener.onShareResult with param: {0}", answer[0].Text());
        sdk->VelSDK_NativeShareDone(answer[0].Text());
    }
    if (method == "onSucceedInSavingToGallery")
        answer[0].Flag() ? sdk->VelSDK_SucceedInSavingImageToGallery() : sdk->VelSDK_SucceedInSavingVideoToGallery();
    if (method == "onFailedToSaveToGallery")
        answer[0].Flag() ? sdk->VelSDK_FailedToSaveImageToGallery() : sdk->VelSDK_FailedToSaveVideoToGallery();
    if (method == "onSucceedInGrantingPermissionToGallery") sdk->VelSDK_SucceedInGrantingPermissionToGallery();
    if (method == "onFailedToGrantPermissionToGallery") sdk->VelSDK_FailedToGrantPermissionToGallery();
    if (method == "onFailedToShareFbm") sdk->VelSDK_FailedToShareFbm(answer[0].Text());
    if (method == "onSucceedInSharingFbm") sdk->VelSDK_SucceedInSharingFbm();
    if (method == "onCancelShareFbm") sdk->VelSDK_CancelShareFbm();
    if (method == "onGdprAgree") sdk->VelSDK_GdprAgree();
    if (method == "onGdprCancel") sdk->VelSDK_GdprCancel();
    if (method == "onOpenGdprUrl") sdk->VelSDK_OpenGdprUrl();
}

// ---- who it is ----

bool VPlatformUtilsAndroid::IsErrorAndroidId(const std::string& androidId) {
    return !androidId.empty() && androidId.find_first_not_of('0') == androidId.npos;
}

std::string VPlatformUtilsAndroid::GetUUID() {
    if (!_udid.empty()) return _udid;
    _udid = utils().Call("getUDID", GenUUID(10)).Text();
    if (Preferences.Has(ANDROID_GENERATE_UUID)) {  // it names the save: once made up, it stays
        _udid = Preferences.GetString(ANDROID_GENERATE_UUID);
    } else if (IsErrorAndroidId(_udid)) {
        _udid = RandomId();
        Preferences.SetString(ANDROID_GENERATE_UUID, _udid);
        Preferences.Save();
    }
    return _udid;
}

std::string VPlatformUtilsAndroid::cached(std::string& known, const char* method) {
    if (known.empty()) known = utils().Call(method).Text();
    return known;
}

std::string VPlatformUtilsAndroid::GetSystemLanguage() {
    return SystemLangToLanguageCode(cached(_systemLanguage, "getLanguage"));
}

int64_t VPlatformUtilsAndroid::GetTotalMemory() {
    if (_totalMemory == 0) _totalMemory = utils().Call("getTotalMemory").Long();
    return _totalMemory;
}

// Both ends of the screen stay free: the phone may be turned.
Box VPlatformUtilsAndroid::GetSafeArea() {
    using Core = VelCore::Android::Externs;
    const Box all = VPlatformUtils::GetSafeArea();
    const auto notch = static_cast<float>(Core::hasNotchScreen() ? Core::getNotchHeight() : 0);
    return {all.x + notch, all.y, all.w - 2 * notch, all.h};
}

// ---- notifications ----

void VPlatformUtilsAndroid::GetNotificationAuthorization(const std::string&) {
    VSDKManager::Instance()->VelSDK_GetNotificationSettings(VSDKManager::Authorized);
}

void VPlatformUtilsAndroid::ScheduleNotifications(const List<VNotification::sNotification>& all,
                                                  const Receiver& receiver) {
    utils().Call("beginScheduleNotification");
    for (auto& one : all) {
        if (one.intervalSeconds < 1)
            utils().Call("addNotification", one.id, one.seconds, one.title, one.text);
        else
            utils().Call("addRepeatNotification", one.id, one.seconds, one.title, one.text, one.intervalSeconds);
    }
    utils().Call("endScheduleNotification", receiver);
}

// ---- other apps ----

void VPlatformUtilsAndroid::SendEmail(const std::string& title, const std::string& body, const std::string& address) {
    utils().Call("sendEmail", title, body, address);
}

void VPlatformUtilsAndroid::NativeShare(const std::string& title, const std::string& content, const std::string& url,
                                        const std::string& image) {
    utils().Call("nativeShare", title, content, url, image, _utilsListener);
}

void VPlatformUtilsAndroid::SaveImageToGallery(const std::string& folder, const std::string& imagePath) {
    utils().Call("saveImageToGallery", folder, imagePath, _utilsListener);
}

void VPlatformUtilsAndroid::SaveVideoToGallery(const std::string& folder, const std::string& videoPath) {
    utils().Call("saveVideoToGallery", folder, videoPath, _utilsListener);
}

void VPlatformUtilsAndroid::RequestGalleryPermission() {
    bool isGranted = utils().Call("requestGalleryPermission", _utilsListener).Flag();
    if (isGranted) VSDKManager::Instance()->VelSDK_SucceedInGrantingPermissionToGallery();
}

void VPlatformUtilsAndroid::ShareToFbMessenger(const std::string& title, const std::string& subtitle,
                                               const std::string& imageUrl, const std::string& url) {
    utils().Call("shareToFbMessenger", title, subtitle, imageUrl, url, _utilsListener);
}

bool VPlatformUtilsAndroid::JoinQQGroup(const std::string& groupId, const std::string& key) {
    Log::Info("JoinQQGroup {0}", groupId);
    return utils().Call("joinQQGroup", key).Flag();
}

void VPlatformUtilsAndroid::SetClipboard(const std::string& content) {
    Log::Info("SetClipboard {0}", content);
    utils().Call("setClipboard", content);
}

static bool officialChannelCan(const char* function) {
    return VChannelInfo::IsOfficial() && PayCN::IsSupportFunction(function);
}

std::string VPlatformUtilsAndroid::GetBackScheme() {
    constexpr const char* function = VChannelInfo::Function_Get_Back_Scheme;
    return officialChannelCan(function) ? PayCN::CallFunctionReturnString(function) : "";
}

void VPlatformUtilsAndroid::BackToJumpApp() {
    constexpr const char* function = VChannelInfo::Function_Back_To_Jum_App;
    if (officialChannelCan(function)) PayCN::CallFunction(function);
}

void VPlatformUtilsAndroid::ShowSystemGdpr(const std::string& title, const std::string& message,
                                           const std::string& linkTitle, const std::string& linkUrl,
                                           const std::string& agreeTitle, const std::string& cancelTitle) {
    utils().Call("showSystemGdpr", title, message, linkTitle, linkUrl, agreeTitle, cancelTitle, _utilsListener);
}
