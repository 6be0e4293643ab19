// The device where there is no native layer: tools and benchmarks.
#pragma once
#include "game/platform/VPlatformUtils.h"

class VPlatformUtilsEditor : public VPlatformUtils {
public:
    static std::string MyEscapeURL(const std::string& text);
    static Box SafeAreaOf(float width, float height);  // a notch is simulated on the screen of a phone that has one

    std::string GetUUID() override;
    std::string GetSystemLanguage() override;
    std::string GetCountryCode() override { return "US"; }
    std::string GetDeviceName() override { return "LinuxEditor"; }
    std::string GetPlatform() override { return "Editor"; }
    std::string GetPlatformVersion() override { return {}; }
    int64_t GetTotalMemory() override { return 0; }
    int64_t GetSystemUpTime() override;
    int64_t GetFileSystemFreeSize() override;
    Box GetSafeArea() override;

    void GetNotificationAuthorization(const std::string& cbParam) override;
    void ScheduleNotifications(const List<VNotification::sNotification>&, const Receiver&) override {}
    void ClearNotifications(const Receiver&) override {}

    void SendEmail(const std::string& title, const std::string& body, const std::string& address) override;
    void RateApp(const std::string& url) override;
    void NativeShare(const std::string&, const std::string&, const std::string&, const std::string&) override {}
    void SaveImageToGallery(const std::string& folder, const std::string& imagePath) override;
    void SaveVideoToGallery(const std::string&, const std::string&) override {}
    bool IsFbMessengerInstalled() override { return false; }
    void ShareToFbMessenger(const std::string&, const std::string&, const std::string&, const std::string&) override {}
    void ShowSystemGdpr(const std::string&, const std::string&, const std::string&, const std::string&,
                        const std::string&, const std::string&) override {}
};
