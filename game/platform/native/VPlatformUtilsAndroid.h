// The device as its native layer tells it.
#pragma once
#include "game/platform/VPlatformUtils.h"
#include "game/platform/native/NativeLayer.h"

class VPlatformUtilsAndroid : public VPlatformUtils {
public:
    static constexpr const char* CLASS_NAME = "com.velsdk.core.Utils";
    static constexpr const char* ANDROID_GENERATE_UUID = "android_generate_uuid";
    static bool IsErrorAndroidId(const std::string& androidId);  // some devices all call themselves 000...

    std::string GetUUID() override;
    std::string GetSystemLanguage() override;
    std::string GetCountryCode() override { return cached(_countryCode, "getCountryCode"); }
    std::string GetDeviceName() override { return cached(_deviceName, "getDeviceName"); }
    std::string GetPlatform() override { return "Android"; }
    std::string GetPlatformVersion() override { return cached(_platformVersion, "getOSVersion"); }
    int64_t GetTotalMemory() override;
    int64_t GetSystemUpTime() override { return utils().Call("getSystemUpTime").Long(); }
    int64_t GetFileSystemFreeSize() override { return utils().Call("getFileSystemFreeSize").Long(); }
    bool IsDeviceRooted() override { return utils().Call("isDeviceRooted").Flag(); }
    Box GetSafeArea() override;
    bool HasNavBar() override { return utils().Call("hasNavBar").Flag(); }

    void GetNotificationAuthorization(const std::string& cbParam) override;
    void OpenNotificationSettings() override { utils().Call("jumpSettingPermissionPage"); }
    void ScheduleNotifications(const List<VNotification::sNotification>& all, const Receiver& receiver) override;
    void ClearNotifications(const Receiver& receiver) override { utils().Call("unScheduleNotification", receiver); }

    void SendEmail(const std::string& title, const std::string& body, const std::string& address) override;
    void RateApp(const std::string& appId) override { utils().Call("rateApp", appId); }
    void NativeShare(const std::string& title, const std::string& content, const std::string& url,
                     const std::string& image) override;
    void SaveImageToGallery(const std::string& folder, const std::string& imagePath) override;
    void SaveVideoToGallery(const std::string& folder, const std::string& videoPath) override;
    void RequestGalleryPermission() override;
    bool IsFbMessengerInstalled() override { return utils().Call("isFbMessengerInstalled").Flag(); }
    void ShareToFbMessenger(const std::string& title, const std::string& subtitle, const std::string& imageUrl,
                            const std::string& url) override;
    bool JoinQQGroup(const std::string& groupId, const std::string& key) override;
    void SetClipboard(const std::string& content) override;
    std::string GetBackScheme() override;
    void BackToJumpApp() override;

    void ShowSystemGdpr(const std::string& title, const std::string& message, const std::string& linkTitle,
                        const std::string& linkUrl, const std::string& agreeTitle,
                        const std::string& cancelTitle) override;
    void Exit() override { utils().Call("exit"); }

private:
    const NativeClass& utils();
    std::string cached(std::string& known, const char* method);
    static void UtilsListener(const NativeCall& answer);

    NativeClass _utilsClass{CLASS_NAME};
    Shared<NativeListener> _utilsListener;
    // What cannot change while the app runs; empty until it is known.
    std::string _udid, _countryCode, _systemLanguage, _deviceName, _platformVersion;
    int64_t _totalMemory = 0;
};
